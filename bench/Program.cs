using Bench;
using BenchmarkDotNet.Running;

if (args is ["play", .. var options])
    return GameRun.Start(options);
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
return 0;

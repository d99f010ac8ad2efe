/*
 * Sends "play", "crowd" and a lone "hand" to their own runs, anything else to BenchmarkDotNet.
 */
using Bench;
using BenchmarkDotNet.Running;

if (args is ["play", .. var options])
    return GameRun.Start(options);
if (args is ["hand"])
    return HandRun.Start();
if (args is ["crowd", .. var size])
    return await Crowd.Run(size);
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
return 0;

using Tessaly.Tests.Monkeys;
using Tessaly.Tests.Play;
using Tessaly.Tests.Saves;

namespace Tessaly.Tests;

/// <summary>The tests themselves are started by their runner. This is for those that need a second process.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments is [OtherPlayer.Command, .. var rest])
            return OtherPlayer.Play(rest);
        if (arguments is [Monkey.Command, var seed, var frames])
            return Monkey.RunLong(int.Parse(seed), int.Parse(frames));
        EndlessSaver.Run(arguments[0]);
        return 0;
    }
}

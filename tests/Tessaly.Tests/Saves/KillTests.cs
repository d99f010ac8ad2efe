/*
 * Starts the saving game as a process of its own, kills it after a random time and starts it again
 * on the same folder, to prove that each start finds a whole save.
 */
using System.Diagnostics;

namespace Tessaly.Tests.Saves;

public sealed class KillTests : IDisposable
{
    private const int Worlds = 5;
    private const int KillsPerWorld = 10;
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tessaly-kill-");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void A_kill_at_any_moment_leaves_the_last_save() => Parallel.For(0, Worlds, world =>
    {
        var random = new Random(world);
        int saved = 0;
        // The last game only has to find what the one before it saved.
        for (int i = 0; i <= KillsPerWorld; i++)
        {
            (int found, int last) = SaveUntilKilled(world, random.Next(80));
            // A number is printed only after its save is done. A kill between the two leaves one
            // save more than was told: after 7, both 7 and 8 are right.
            Assert.InRange(found, saved, saved + 1);
            saved = last;
        }
    });

    private (int Found, int Last) SaveUntilKilled(int world, int milliseconds)
    {
        string path = Path.Combine(_folder.FullName, world.ToString(), "Home");
        var start = new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, path]) { RedirectStandardOutput = true };
        // Temporary files left by a killed game land in the test's folder and go with it.
        start.Environment["TMPDIR"] = start.Environment["TMP"] = _folder.FullName;
        using Process game = Process.Start(start)!;
        string? found = game.StandardOutput.ReadLine();
        Assert.NotNull(found);
        Thread.Sleep(milliseconds);
        game.Kill();
        string last = found;
        // Lines written before the kill are still in the pipe; without reading them, the last
        // number would be too low.
        while (game.StandardOutput.ReadLine() is { } line)
            last = line;
        game.WaitForExit();
        return (int.Parse(found), int.Parse(last));
    }
}

namespace Tessaly.Tests;

/// <summary>Stands under every write, sync and rename of the game until it is disposed of.</summary>
internal sealed class FailingDisk : IDisposable
{
    public const string Message = "No space left on the test's disk";

    /// <param name="fails">Asked before each step; true fails it.</param>
    public FailingDisk(Func<bool> fails) => Disk.BeforeStep = (_, _) =>
    {
        if (!fails())
            return;
        LoggedErrors.Allow(Message);
        throw new IOException(Message);
    };

    public static FailingDisk Full() => new(static () => true);

    public void Dispose() => Disk.BeforeStep = null;
}

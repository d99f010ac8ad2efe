namespace Tessaly.Tests;

/// <summary>Tells how much garbage this thread makes.</summary>
internal static class Garbage
{
    /// <summary>
    /// Returns the bytes that an action allocates: the least of four goes, since a collection that ends meanwhile can count some
    /// that nobody used.
    /// </summary>
    public static long Measure(Action action)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 4; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}

using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

/// <summary>
/// A game that tells which save it found, then saves its world without pause and tells of each save that is done, until
/// someone kills it.
/// </summary>
internal static class EndlessSaver
{
    /// <summary>They lie in four regions.</summary>
    private static readonly Vector2i[] Chunks = [new(0, 0), new(-1, 0), new(0, -1), new(-1, -1), new(1, 1)];

    private static void Main(string[] arguments)
    {
        using var save = new TestSave(arguments[0]);
        for (int count = Check(save); ; )
        {
            Console.WriteLine(count);
            count++;
            foreach (Vector2i chunk in Chunks)
                save.Map.GetChunk(chunk).SetBlock(new BlockData(BlockSet.GLASS_ID, (byte)count, 1, 1), 1, 100, 1);
            TimeController.Instance!.Ticks = count;
            save.Save(Chunks);
        }
    }

    /// <summary>The number of the last save, or 0 for a new world. A chunk of another save ends the game.</summary>
    private static int Check(TestSave save)
    {
        int count = (int)save.Level.Time;
        foreach (Vector2i position in Chunks)
            if (count > 0
                && (!save.SavedChunks.Contains(position) || save.Load(position.X, position.Z).GetBlock(1, 100, 1).Data != (byte)count))
                throw new InvalidDataException($"The chunk {position} is not of the save {count}.");
        return count;
    }
}

using Tessaly.Foundation;

namespace Tessaly.World;

// The light of a whole world, from nothing but its blocks.
public static partial class LightComputer
{
    /// <summary>Forgets the heights and the light of all loaded chunks, and finds them again.</summary>
    public static void ComputeAllLight(IReadOnlyList<Chunk> chunks)
    {
        List<Vector3i> lamps = [];
        foreach (Chunk chunk in chunks)
            PutOut(chunk, lamps);
        foreach (Chunk chunk in chunks)
            ComputeLightForChunk(chunk.Position);
        foreach (Vector3i lamp in lamps)
            SmoothBlockLight(lamp, Emission(Map.Instance!.GetBlockData(lamp).Id) - 1);
    }

    /// <summary>Leaves each cell only the light that it has by itself, and notes those that shine.</summary>
    private static void PutOut(Chunk chunk, List<Vector3i> lamps)
    {
        if (!chunk.TryHold())
            return;
        BlockData[] cells = chunk.Blocks;
        for (int x = 0; x < Chunk.SizeX; x++)
            for (int z = 0; z < Chunk.SizeZ; z++)
            {
                int height = 0;
                for (int y = Chunk.SizeY - 1; y >= 0; y--)
                {
                    ref BlockData cell = ref cells[Chunk.Index(x, y, z)];
                    if (height == 0 && !cell.IsTransparent)
                        height = y + 1;
                    int emission = Emission(cell.Id);
                    if (emission > 0)
                        lamps.Add(Chunk.ToWorldPosition(chunk.Position, x, y, z));
                    cell = cell.WithLight(height == 0 ? MaxLight : MinLight, Math.Max(emission, (int)MinLight));
                }
                chunk.SetHeight(x, z, height);
            }
        (chunk.LightCalculated, chunk.WasChanged) = (false, true);
        chunk.LetGo();
    }
}

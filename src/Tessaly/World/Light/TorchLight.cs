namespace Tessaly.World;

/// <summary>Block light, whatever block it comes from.</summary>
internal readonly struct TorchLight : ILight
{
    /// <summary>No neighbour gives more, so the look around ends there.</summary>
    private const int Enough = 14;

    public static int Shift => BlockData.BlockLightShift;

    public static bool BottomFirst => true;

    public static int GetOwnLevel(BlockData cell, int y, int height) => LightComputer.Emission(cell.Id);

    public static int GetLevel(LightArea area, BlockData cell, int x, int y, int z)
    {
        int level = Math.Max((int)LightComputer.MinLight, LightComputer.Emission(cell.Id));
        for (int i = 0; i < 6 && level < Enough; i++)
        {
            (int nx, int ny, int nz) = LightComputer.Neighbour(x, y, z, i);
            BlockData neighbour = area.Read(nx, ny, nz, out _);
            int light = neighbour.IsTransparent ? neighbour.BlockLight : LightComputer.Emission(neighbour.Id);
            level = Math.Max(level, light - 1);
        }
        return level;
    }

    public static bool CanBeRaised(int y, int height) => true;

    /// <summary>Unlike the light of the sky, that of blocks has to be saved.</summary>
    public static void OnChanged(LightArea area, int x, int z) => area.SetChanged(x, z);
}

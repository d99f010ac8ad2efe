/*
 * Relays chunk changes: a call to OnChunkChanged reaches whoever listens to NotifyChunkChanged,
 * and does nothing while nobody does. Its window type is Furnace, one of the values
 * ToolboxWnd.ActiveWindow can take.
 */
using Tessaly.Blocks;
using Tessaly.World;

namespace Tessaly.UI;

/// <summary>Melts and bakes.</summary>
public sealed class FurnaceWnd : ToolboxWnd
{
    public event Action<Chunk>? NotifyChunkChanged;

    public Palette Palette { get; set; } = null!;

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Furnace;

    public void Initialize(FurnaceTileEntity? tileEntity)
    {
    }

    public void InitPalette()
    {
    }

    public void SetSourceOrFuel(ItemStack stack, byte count)
    {
    }

    public void OnChunkChanged(Chunk chunk) => NotifyChunkChanged?.Invoke(chunk);
}

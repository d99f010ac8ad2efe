using Tessaly.World;

namespace Tessaly.UI;

/// <summary>Melts and bakes.</summary>
public sealed class FurnaceWnd : ToolboxWnd
{
    public event Action<Chunk>? NotifyChunkChanged;

    public void Initialize(FurnaceTileEntity? tileEntity)
    {
    }

    public void OnChunkChanged(Chunk chunk) => NotifyChunkChanged?.Invoke(chunk);
}

using Tessaly.World;

namespace Tessaly.UI;

/// <summary>The player's stacks beside those of a chest.</summary>
public sealed class ChestWnd : ToolboxWnd
{
    public event Action<Chunk>? NotifyChunkChanged;

    public void Initialize(ChestTileEntity? tileEntity)
    {
    }

    public void OnChunkChanged(Chunk chunk) => NotifyChunkChanged?.Invoke(chunk);
}

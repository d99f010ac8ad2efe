using Tessaly.Blocks;
using Tessaly.Gameplay;

namespace Tessaly.Creatures;

/// <summary>The local player's model: of the whole body only the hand with what it holds is seen.</summary>
public sealed class PlayerModel : GeneratedModel
{
    /// <summary>The hand before the camera; the game sets it at its start.</summary>
    public ItemGO? ItemGo { get; set; }

    protected override MeshRenderer Renderer =>
        ItemGo?.Renderer ?? throw new InvalidOperationException("The player has no hand yet.");

    /// <summary>Shows a stack in the hand, or the bare arm.</summary>
    public void SetItem(ItemStack? stack, byte level)
    {
        if (ItemGo == null)
            return;
        ItemGo.ItemStack = stack;
        SetMesh(Renderer.Mesh!, ItemGo.CurrentMaterials);
        SetLightForcibly(level);
    }

    protected override void OnFirstFrame()
    {
    }

    protected override void OnDestroyed()
    {
    }
}

using Tessaly.Blocks;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The local player's model: of the whole body only the hand with what it holds is seen.</summary>
public sealed class PlayerModel : GeneratedModel
{
    private ItemGO? _itemGo;

    /// <summary>The hand before the camera; the game sets it once, at its start.</summary>
    public ItemGO? ItemGo
    {
        get => _itemGo;
        set
        {
            _itemGo = value;
            if (value != null)
                value.Shown += OnShown;
        }
    }

    protected override MeshRenderer Renderer =>
        ItemGo?.Renderer ?? throw new InvalidOperationException("The player has no hand yet.");

    /// <summary>Shows a stack in the hand, or the bare arm.</summary>
    public void SetItem(ItemStack? stack, byte level)
    {
        if (ItemGo == null)
            return;
        LightLevel = level;
        ItemGo.ItemStack = stack;
    }

    public override void SetLightForcibly(byte level)
    {
        base.SetLightForcibly(level);
        ItemGo?.Arm?.SetLight(LightComputer.LightCoef[level]);
    }

    protected override void OnFirstFrame()
    {
    }

    protected override void OnDestroyed()
    {
    }

    /// <summary>Also a new skin or texture pack is seen in the light of the place.</summary>
    private void OnShown()
    {
        SetMesh(Renderer.Mesh!, ItemGo!.CurrentMaterials);
        SetLightForcibly(LightLevel);
    }
}

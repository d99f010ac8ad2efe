using Tessaly.Ads;

namespace Tessaly.Hud;

/// <summary>What the player wears. No button leads here, and it shows nothing yet.</summary>
public sealed class ArmorWnd : ToolboxWnd
{
    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Armor;

    public override LocationType LocationType => LocationType.Armor;

    public void Initialize()
    {
    }
}

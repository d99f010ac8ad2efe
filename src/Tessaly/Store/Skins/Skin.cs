using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>One look for the player: a cell of its pack's sheet.</summary>
public sealed class Skin(int index, string id)
{
    private const int UsualPrice = 100;

    /// <summary>The place in the pack, and the cell in its sheet.</summary>
    public int Index => index;

    /// <summary>Also the id of the skin's store item and the name of its icon. Players never read it.</summary>
    public string Id => id;

    public string Name => Language.Get("SKIN_" + id.Replace(" ", "").ToUpperInvariant());

    public bool IsUnlocked { get; set; }

    /// <summary>False for a locked skin that the catalogue doesn't offer.</summary>
    public bool IsAvailable { get; set; } = true;

    /// <summary>For display only: a purchase charges the catalogue's price.</summary>
    public int Price { get; set; } = UsualPrice;
}

namespace Tessaly.Hud;

/// <summary>A row that looks different while the player is poisoned, or for a moment after a change.</summary>
public class PoisonableStatsUIBase : StatsUIBase
{
    public bool IsPoisoned { get; private set; }

    /// <summary>Without a word about poison, the row keeps that look.</summary>
    public void SetValue(int val, bool highLighted, bool? isPoisoned)
    {
        IsPoisoned = isPoisoned ?? IsPoisoned;
        string look = (highLighted ? "-hl" : "") + (IsPoisoned ? "-poisoned" : "");
        SetValue(val, SpritePrefix + "-full" + look, SpritePrefix + "-half" + look, SpritePrefix + "-empty");
    }
}

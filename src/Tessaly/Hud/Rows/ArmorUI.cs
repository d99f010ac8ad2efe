namespace Tessaly.Hud;

/// <summary>The strength of the worn armour. Without any the row is hidden.</summary>
public sealed class ArmorUI : StatsUIBase
{
    private int _lastValue;

    public override bool Enabled
    {
        get => base.Enabled;
        set => base.Enabled = value && _lastValue != 0;
    }

    public override void SetValue(int val)
    {
        _lastValue = val;
        Enabled = val > 0;
        if (val > 0)
            base.SetValue(val);
    }

    protected override void AwakeInternal()
    {
        SpritePrefix = "armor";
        base.AwakeInternal();
    }
}

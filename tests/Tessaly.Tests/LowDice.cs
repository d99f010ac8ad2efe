namespace Tessaly.Tests;

/// <summary>Always the lowest number: every chance comes true.</summary>
internal sealed class LowDice : Random
{
    public override int Next(int minValue, int maxValue) => minValue;

    public override float NextSingle() => 0f;
}

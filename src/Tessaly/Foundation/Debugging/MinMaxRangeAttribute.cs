namespace Tessaly.Foundation;

/// <summary>Tells a tool between which limits its slider may move a range. The game itself pays no heed to it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MinMaxRangeAttribute(float minLimit, float maxLimit) : Attribute
{
    public float MinLimit => minLimit;

    public float MaxLimit => maxLimit;
}

namespace Tessaly.Foundation;

/// <summary>Whether hostile creatures appear. Stored in level files.</summary>
public enum MobType : byte
{
    Peaceful = 0,
    Normal = 1,
}

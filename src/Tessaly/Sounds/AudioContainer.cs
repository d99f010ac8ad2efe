using System.Runtime.CompilerServices;
using Tessaly.Blocks;

namespace Tessaly.Sounds;

/// <summary>The clips of the game, loaded once, and what each kind of block sounds like.</summary>
public static class AudioContainer
{
    public static readonly AudioClip ButtonClick = Load("click");
    public static readonly AudioClip CoinsPurchase = Load("coins");
    public static readonly AudioClip PickupBlockDrop = Load("pickup");
    public static readonly AudioClip JumpBegin = Load("jump");
    public static readonly AudioClip JumpEnd = Load("landing");
    public static readonly AudioClip DoorOpen = Load("door-open");
    public static readonly AudioClip DoorClose = Load("door-close");
    public static readonly AudioClip[] Pain = LoadSet("pain", 4);
    public static readonly AudioClip[] Gravel = LoadSet("gravel", 5);
    public static readonly AudioClip[] Wood = LoadSet("wood", 5);
    public static readonly AudioClip[] Stone = LoadSet("stone", 5);
    public static readonly AudioClip[] Grass = LoadSet("grass", 5);
    public static readonly AudioClip[] Glass = LoadSet("glass", 4);

    private static readonly Dictionary<byte, AudioClip[]> MaterialSounds = new()
    {
        [BlockSet.STONE_ID] = Stone,
        [BlockSet.SAND_ID] = Gravel,
        [BlockSet.GRAVEL_ID] = Gravel,
        [BlockSet.WOOD_ID] = Wood,
        [BlockSet.LEAVES_ID] = Grass,
        [BlockSet.GLASS_ID] = Glass,
        [BlockSet.CACTUS_ID] = Grass,
        [BlockSet.MELON_ID] = Grass,
        [BlockSet.LEAVES_JUNGLE_ID] = Grass,
        [BlockSet.GRASS_ID] = Grass,
    };

    /// <summary>The sounds of a block's material; a block without any sounds like gravel.</summary>
    public static AudioClip[] GetMaterialSounds(byte blockId) =>
        MaterialSounds.GetValueOrDefault(blockId) ?? Gravel;

    /// <summary>Reads all clips while there is time, so that the first step of a game doesn't wait for them.</summary>
    public static void LoadAhead() => Task.Run(static () => RuntimeHelpers.RunClassConstructor(typeof(AudioContainer).TypeHandle));

    private static AudioClip Load(string name) => AudioClip.Load($"sounds/{name}.wav");

    private static AudioClip[] LoadSet(string name, int count) =>
        [.. Enumerable.Range(1, count).Select(number => Load($"{name}-{number}"))];
}

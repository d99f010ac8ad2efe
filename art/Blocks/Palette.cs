/*
 * Holds one colour ramp per material, with defaults that make up the Classic pack. PackPalettes
 * builds the other packs with object initialisers, which run after the defaults and replace only
 * the properties they name. A ramp left out therefore keeps its Classic value without any warning:
 * Medieval names no Ice and so has 9cc9ee. The properties are init-only, so a palette's ramps
 * can't be reassigned once it is built.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>The materials of a texture pack. Classic is what stands here; the other packs name what they change.</summary>
public sealed record Palette
{
    public Ramp Stone { get; init; } = new("8c8f94", 0.13f);
    public Ramp Cobble { get; init; } = new("8a8a8c", 0.17f);
    /// <summary>
    /// Serves beyond masonry joints: TechnologyBlocks also uses it for panel slots, the ground
    /// behind its ingots and the furnace vents, so a pack's choice has to suit all of these.
    /// </summary>
    public Ramp Mortar { get; init; } = new("5c5b60", 0.14f);
    public Ramp Bedrock { get; init; } = new("4b4a52", 0.2f);
    public Ramp Dirt { get; init; } = new("9d744b", 0.14f);
    public Ramp Grass { get; init; } = new("6fae3f", 0.12f);
    /// <summary>
    /// ModernBlocks also fills the joints of its sandstone with this.
    /// </summary>
    public Ramp Sand { get; init; } = new("e5d49a", 0.09f);
    public Ramp Sandstone { get; init; } = new("dcc68a", 0.11f);
    public Ramp Gravel { get; init; } = new("95898a", 0.19f);
    public Ramp Clay { get; init; } = new("a3adbb", 0.1f);
    public Ramp Snow { get; init; } = new("edf5fd", 0.06f);
    public Ramp Ice { get; init; } = new("9cc9ee", 0.11f);
    public Ramp Water { get; init; } = new("3f7fd6", 0.1f);
    public Ramp Lava { get; init; } = new("f2761b", 0.18f);
    public Ramp LavaCrust { get; init; } = new("b2391a", 0.15f);
    public Ramp Obsidian { get; init; } = new("2d2440", 0.16f);
    public Ramp BlackRock { get; init; } = new("3b3d45", 0.14f);
    /// <summary>
    /// PackPalettes names neither this nor SoulSand nor GlowStone, so a change here reaches all
    /// four packs.
    /// </summary>
    public Ramp RedRock { get; init; } = new("8b3434", 0.15f);
    public Ramp SoulSand { get; init; } = new("6a4f3e", 0.15f);
    public Ramp GlowStone { get; init; } = new("f6cf63", 0.18f);

    /// <summary>
    /// The doors of ModernBlocks and TechnologyBlocks are built on this ramp too, so it colours
    /// more than planks.
    /// </summary>
    public Ramp Planks { get; init; } = new("c1925a", 0.14f);
    public Ramp PinePlanks { get; init; } = new("7d5534", 0.13f);
    public Ramp JunglePlanks { get; init; } = new("b8704a", 0.13f);
    public Ramp Bark { get; init; } = new("6d5034", 0.16f);
    public Ramp Leaves { get; init; } = new("559636", 0.14f);
    public Ramp JungleLeaves { get; init; } = new("368546", 0.14f);
    public Ramp Moss { get; init; } = new("65863c", 0.14f);
    public Ramp Straw { get; init; } = new("ddb548", 0.15f);
    public Ramp Plant { get; init; } = new("5fa336", 0.17f);
    public Ramp Cactus { get; init; } = new("4f9440", 0.15f);
    public Ramp Pumpkin { get; init; } = new("e0882a", 0.15f);
    public Ramp Melon { get; init; } = new("75a832", 0.16f);

    public Ramp Brick { get; init; } = new("b25b45", 0.13f);
    /// <summary>
    /// ModernBlocks and TechnologyBlocks use this for Bricks, while their StoneBrick takes Mortar.
    /// </summary>
    public Ramp BrickMortar { get; init; } = new("c9bcae", 0.1f);
    public Ramp DarkBrick { get; init; } = new("514a52", 0.14f);
    public Ramp BlackBrick { get; init; } = new("34343c", 0.14f);
    public Ramp RedBrick { get; init; } = new("5b2430", 0.14f);
    public Ramp StoneBrick { get; init; } = new("92949a", 0.13f);
    public Ramp LightBrick { get; init; } = new("c2c4c8", 0.1f);
    public Ramp Marble { get; init; } = new("e6e3de", 0.09f);
    public Ramp Slab { get; init; } = new("b0b0b0", 0.11f);
    public Ramp Onyx { get; init; } = new("26332f", 0.17f);
    public Ramp Malachite { get; init; } = new("2fa07a", 0.16f);
    public Ramp Terracotta { get; init; } = new("bf6a4b", 0.12f);
    public Ramp Asphalt { get; init; } = new("4b4e54", 0.1f);

    /// <summary>
    /// All three palettes in PackPalettes name Iron, so editing it here alters Classic alone.
    /// </summary>
    public Ramp Iron { get; init; } = new("d2d6da", 0.13f);
    public Ramp Steel { get; init; } = new("8d9ba8", 0.14f);
    public Ramp Gold { get; init; } = new("f3c83c", 0.16f);
    public Ramp Bronze { get; init; } = new("b57a3c", 0.16f);
    public Ramp Diamond { get; init; } = new("63dcd8", 0.16f);
    /// <summary>
    /// Also colours the lamp on the lower door half in TechnologyBlocks.
    /// </summary>
    public Ramp Emerald { get; init; } = new("3cc268", 0.17f);
    public Ramp Lapis { get; init; } = new("2f55bd", 0.16f);
    public Ramp Ruby { get; init; } = new("d93a32", 0.17f);
    public Ramp Coal { get; init; } = new("33343a", 0.18f);
    public Ramp IronOre { get; init; } = new("d9a98a", 0.15f);
    public Ramp Glass { get; init; } = new("cfe9f2", 0.1f);

    public Ramp Wool { get; init; } = new("ebe8e2", 0.09f);
    public Ramp RedWool { get; init; } = new("c63c38", 0.12f);
    public Ramp BrownWool { get; init; } = new("7f563a", 0.12f);
    public Ramp YellowWool { get; init; } = new("f0c638", 0.12f);
    public Ramp Sponge { get; init; } = new("d9cb52", 0.16f);
    public Ramp Paper { get; init; } = new("e9dfc6", 0.1f);
    public Ramp Blanket { get; init; } = new("3f8fb5", 0.13f);
    public Ramp Flame { get; init; } = new("ffc83a", 0.2f);
    public Ramp Dark { get; init; } = new("2a2528", 0.12f);
    /// <summary>
    /// Technology leaves Petal out, so an edit here reaches that pack as well as Classic.
    /// </summary>
    public Ramp Petal { get; init; } = new("e8506a", 0.16f);
    public Ramp Carrot { get; init; } = new("f08428", 0.15f);
    public Ramp Potato { get; init; } = new("cfa35a", 0.14f);
}

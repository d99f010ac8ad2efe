namespace Art.Blocks;

/// <summary>The colours of the packs beside Classic.</summary>
public static class PackPalettes
{
    /// <summary>Earth, oak and old iron in evening light.</summary>
    public static readonly Palette Medieval = new()
    {
        Stone = new("8d867a", 0.15f), Cobble = new("8f8676", 0.19f), Mortar = new("574d43", 0.15f), Bedrock = new("46403f", 0.22f),
        Dirt = new("94704b", 0.15f), Grass = new("8fb04c", 0.12f), Sand = new("dcc48c", 0.1f), Sandstone = new("cdb079", 0.13f),
        Gravel = new("877b70", 0.2f), Clay = new("a79c92", 0.11f), Snow = new("ebf2f9", 0.07f), Water = new("39709c", 0.1f),
        Planks = new("a8763f", 0.16f), PinePlanks = new("644328", 0.15f), JunglePlanks = new("93583a", 0.15f), Bark = new("6a5039", 0.16f),
        Leaves = new("668a34", 0.14f), JungleLeaves = new("47773c", 0.14f), Moss = new("6f7f35", 0.15f), Plant = new("71963a", 0.17f),
        Brick = new("9c4f39", 0.15f), BrickMortar = new("b9a78d", 0.12f), DarkBrick = new("4c4440", 0.15f), BlackBrick = new("36322f", 0.15f),
        RedBrick = new("602a2a", 0.15f), StoneBrick = new("948c7d", 0.15f), LightBrick = new("bab1a0", 0.12f), Marble = new("ded5c3", 0.1f),
        Slab = new("a8a090", 0.13f), Terracotta = new("a85c3c", 0.14f), Asphalt = new("5b5650", 0.13f),
        Iron = new("b3b3b1", 0.16f), Steel = new("737678", 0.16f), Gold = new("dcab38", 0.17f), Bronze = new("9c6b36", 0.17f),
        Diamond = new("6cc0cb", 0.16f), Emerald = new("3fa35c", 0.17f), Lapis = new("34509b", 0.16f), Ruby = new("b8332f", 0.17f),
        Glass = new("d7dfc6", 0.11f), Wool = new("e2d8c4", 0.11f), RedWool = new("a33531", 0.13f), BrownWool = new("74503a", 0.14f),
        YellowWool = new("d9a93a", 0.13f), Paper = new("e3d3ae", 0.11f), Blanket = new("8c3a3a", 0.14f), Petal = new("c9495c", 0.16f),
        Pumpkin = new("cf7a26", 0.16f), Straw = new("cfa843", 0.16f),
    };

    /// <summary>Concrete, pale wood and fresh colours: bright and tidy.</summary>
    public static readonly Palette Modern = new()
    {
        Stone = new("b1b7be", 0.07f), Cobble = new("bcc1c7", 0.09f), Mortar = new("8f969e", 0.09f), Bedrock = new("565c66", 0.12f),
        Dirt = new("b2916f", 0.08f), Grass = new("86ca58", 0.07f), Sand = new("f3e7c6", 0.05f), Sandstone = new("ecdcb6", 0.07f),
        Gravel = new("b5b1af", 0.11f), Clay = new("bcc7d3", 0.06f), Snow = new("f2f8ff", 0.05f), Ice = new("b4dcf4", 0.08f), Water = new("45a5dd", 0.07f),
        Planks = new("dfbd8e", 0.08f), PinePlanks = new("8d6b54", 0.09f), JunglePlanks = new("cf9470", 0.08f), Bark = new("907965", 0.1f),
        Leaves = new("6db84c", 0.12f), JungleLeaves = new("43a26d", 0.12f), Moss = new("8db860", 0.09f), Plant = new("69b84a", 0.13f),
        Brick = new("d4785e", 0.08f), BrickMortar = new("f2ede6", 0.05f), DarkBrick = new("5c616c", 0.09f), BlackBrick = new("3a3e47", 0.1f),
        RedBrick = new("8c3446", 0.1f), StoneBrick = new("cacfd5", 0.07f), LightBrick = new("e6e9ec", 0.06f), Marble = new("f6f5f2", 0.05f),
        Slab = new("d3d6da", 0.06f), Terracotta = new("dd8562", 0.08f), Asphalt = new("5a5f67", 0.07f), Obsidian = new("35304f", 0.11f),
        Iron = new("e2e6ea", 0.09f), Steel = new("9eb0bf", 0.1f), Gold = new("f9d14e", 0.12f), Bronze = new("cf9250", 0.12f),
        Diamond = new("74e4e4", 0.12f), Emerald = new("4fd480", 0.13f), Lapis = new("3f6ee0", 0.13f), Ruby = new("f04b48", 0.13f),
        Glass = new("e2f3fa", 0.07f), Wool = new("f4f3f0", 0.05f), RedWool = new("e2504c", 0.08f), BrownWool = new("9a6f52", 0.08f),
        YellowWool = new("fbd450", 0.08f), Paper = new("f5f0e2", 0.06f), Blanket = new("4fb3c4", 0.09f), Petal = new("ff6f8d", 0.13f),
        Pumpkin = new("f39a3b", 0.11f), Cactus = new("58ae58", 0.11f),
    };

    /// <summary>A far world: dark plates, cool light, glowing veins.</summary>
    public static readonly Palette Technology = new()
    {
        Stone = new("667589", 0.13f), Cobble = new("71829a", 0.15f), Mortar = new("2f3a4a", 0.13f), Bedrock = new("2b3040", 0.18f),
        Dirt = new("7d6577", 0.13f), Grass = new("43b58f", 0.13f), Sand = new("d9cfc6", 0.09f), Sandstone = new("bfb2b4", 0.11f),
        Gravel = new("777c8c", 0.17f), Clay = new("93a6c2", 0.1f), Snow = new("e5f2fd", 0.07f), Ice = new("8fd8f2", 0.12f), Water = new("2f8fd0", 0.12f),
        Lava = new("ff5f7a", 0.18f), LavaCrust = new("8a2f6a", 0.15f), Obsidian = new("1f2140", 0.17f), BlackRock = new("2c3442", 0.14f),
        Planks = new("b9946c", 0.12f), PinePlanks = new("54586e", 0.13f), JunglePlanks = new("a86a5c", 0.13f), Bark = new("544f68", 0.15f),
        Leaves = new("2f9f86", 0.17f), JungleLeaves = new("5570cc", 0.17f), Moss = new("3fa58a", 0.15f), Plant = new("3fb57f", 0.17f),
        Brick = new("b8684a", 0.13f), BrickMortar = new("3f4656", 0.1f), DarkBrick = new("40485a", 0.14f), BlackBrick = new("272d3a", 0.14f),
        RedBrick = new("6a2c4a", 0.14f), StoneBrick = new("8494a8", 0.13f), LightBrick = new("bccadb", 0.11f), Marble = new("dfe8f0", 0.09f),
        Slab = new("9aa8ba", 0.12f), Terracotta = new("b8705c", 0.12f), Asphalt = new("363d4b", 0.12f), Malachite = new("1fb59c", 0.17f),
        Iron = new("c3d2df", 0.14f), Steel = new("76899d", 0.15f), Gold = new("ffc64a", 0.17f), Bronze = new("c98348", 0.16f),
        Diamond = new("5ff0f2", 0.17f), Emerald = new("4af09a", 0.18f), Lapis = new("3f66f0", 0.17f), Ruby = new("ff4a6a", 0.18f),
        Glass = new("a8eaf6", 0.13f), Wool = new("dbe4ee", 0.1f), RedWool = new("d0405f", 0.13f), BrownWool = new("7a6070", 0.13f),
        YellowWool = new("f5c542", 0.13f), Paper = new("d6e2ec", 0.1f), Blanket = new("3f8fd0", 0.14f), Flame = new("fff08a", 0.18f),
        Pumpkin = new("f08a3c", 0.15f), Cactus = new("3f9f7a", 0.15f), Straw = new("e5c75a", 0.15f),
    };
}

/*
 * Declares block classes that need little code of their own: they hand an id, and a material where
 * the base takes one, to the base constructor. Some override which id drops or how many, none
 * both, so the other half of the answer is inherited. The class itself matters too, since other
 * blocks test for it, as SnowPlateBlock does for LeavesBlock.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

// Blocks that differ from others in nothing but their material and what they leave behind, one a line.

public class StoneBlock(byte id) : Block(id, BlockMaterial.Rock) { public override byte IdDropped(byte blockMetaData) => COBBLE_ID; }
/// <summary>
/// Undoes the cobble drop inherited from StoneBlock; a type test for StoneBlock still matches it.
/// </summary>
public sealed class ObsidianBlock(byte id) : StoneBlock(id) { public override byte IdDropped(byte blockMetaData) => Id; }
public sealed class StoneBrickBlock(byte id) : Block(id, BlockMaterial.Rock);
public sealed class SandStoneBlock(byte id) : Block(id, BlockMaterial.Rock);
public sealed class NetherrackBlock(byte id) : Block(id, BlockMaterial.Rock);
/// <summary>
/// The count is rolled on each call, so a caller that needs it twice must keep the result.
/// </summary>
public sealed class RedstoneOreBlock(byte id) : Block(id, BlockMaterial.Rock) { public override int QuantityDropped() => Chance.Range(4, 6); }
public sealed class OreStorageBlock(byte id) : Block(id, BlockMaterial.Iron);
public sealed class DirtBlock(byte id) : Block(id, BlockMaterial.Ground);
public sealed class SnowGrassBlock(byte id) : Block(id, BlockMaterial.Ground);
public class SandBlock(byte id) : Block(id, BlockMaterial.Sand);
/// <summary>
/// A type test for SandBlock matches gravel too, but not SoulSandBlock, which shares only the
/// material.
/// </summary>
public sealed class GravelBlock(byte id) : SandBlock(id);
public sealed class SoulSandBlock(byte id) : Block(id, BlockMaterial.Sand);
public sealed class ClayBlock(byte id) : Block(id, BlockMaterial.Clay) { public override int QuantityDropped() => 4; }
/// <summary>
/// Its material differs from the Snow of SnowPlateBlock, and DoorBlock's placement check for Snow
/// doesn't match it.
/// </summary>
public sealed class SnowBlock(byte id) : Block(id, BlockMaterial.CraftedSnow) { public override int QuantityDropped() => 4; }
public sealed class SpongeBlock(byte id) : Block(id, BlockMaterial.Sponge);
public sealed class WoodBlock(byte id) : Block(id, BlockMaterial.Wood);
public sealed class WoolBlock(byte id) : Block(id, BlockMaterial.Cloth);
public sealed class LogBlock(byte id) : Block(id, BlockMaterial.Wood);
public sealed class BookshelfBlock(byte id) : Block(id, BlockMaterial.Wood) { public override int QuantityDropped() => 3; }
public abstract class LeavesBaseBlock(byte id, BlockMaterial material) : Block(id, material);
/// <summary>
/// A count of zero means no drop, whatever IdDropped returns.
/// </summary>
public sealed class LeavesBlock(byte id) : LeavesBaseBlock(id, BlockMaterial.Leaves) { public override int QuantityDropped() => 0; }
public sealed class GlassBlock(byte id) : BreakableBlock(id, BlockMaterial.Glass);
public sealed class IceBlock(byte id) : BreakableBlock(id, BlockMaterial.Ice);
public sealed class GlowStoneBlock(byte id) : Block(id, BlockMaterial.Ground) { public override int QuantityDropped() => Chance.Range(2, 5); }
public sealed class TntBlock(byte id) : Block(id, BlockMaterial.Tnt);
/// <summary>
/// Adds only a common type: unlike ChestBlock, neither it nor its two kinds below provide a tile
/// entity.
/// </summary>
public abstract class ContainerBlock(byte id, BlockMaterial material) : Block(id, material);
public sealed class NoteBlock(byte id) : ContainerBlock(id, BlockMaterial.Wood);
public sealed class JukeBoxBlock(byte id) : ContainerBlock(id, BlockMaterial.Wood);
/// <summary>
/// Derives from DirectionalBlock despite its name, so a type test for ContainerBlock misses it.
/// </summary>
public sealed class ContainerBlockDispenser(byte id) : DirectionalBlock(id, BlockMaterial.Rock);
public sealed class SaplingBlock(byte id) : FlowerBlock(id);
public sealed class CactusBlock(byte id) : Block(id, BlockMaterial.Cactus);
public sealed class MelonBlock(byte id) : Block(id, BlockMaterial.Pumpkin) { public override int QuantityDropped() => Chance.Range(3, 8); }
public sealed class PumpkinBlock(byte id) : DirectionalBlock(id, BlockMaterial.Pumpkin);

// Fluids stand still: they neither spread nor drain.
public class FlowingBlock(byte id, BlockMaterial material) : FluidBlock(id, material);
public sealed class FlowingWaterBlock(byte id) : FlowingBlock(id, BlockMaterial.Water);
public sealed class StationaryWaterBlock(byte id) : FlowingBlock(id, BlockMaterial.Water);
/// <summary>
/// Lava derives straight from FluidBlock, so a type test for FlowingBlock matches both waters but
/// not this.
/// </summary>
public sealed class StationaryBlock(byte id) : FluidBlock(id, BlockMaterial.Lava);

using System.Runtime.CompilerServices;
using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>
/// One cell of the world in 32 bits. From the low byte up: render flags, the block's own data, light
/// (sky light in the low nibble, block light in the high one) and the block's id.
/// </summary>
public readonly record struct BlockData(uint Word)
{
    /// <summary>The cell is opaque.</summary>
    public const uint SolidBlockMask = 0x80;

    /// <summary>The cell holds a block that the mesher has to build.</summary>
    public const uint VisibleBlockMask = 0x40;

    /// <summary>Where the sky light starts in the word.</summary>
    public const int SkyLightShift = 16;

    /// <summary>Where the block light starts in the word.</summary>
    public const int BlockLightShift = 20;

    private const uint LightMask = 0x00FF0000;

    /// <summary>Stands in for every cell outside the loaded world.</summary>
    public static readonly BlockData Stub = new(0xFF110040);

    public BlockData(byte id, byte data, int skyLight, int blockLight)
        : this(Pack(id, data, skyLight, blockLight) | Flags(id == 0 ? null : BlockSet.Instance[id]))
    {
    }

    public BlockData(Block? block, byte data, int skyLight, int blockLight)
        : this(Pack(block?.Id ?? 0, data, skyLight, blockLight) | (block?.Id > 0 ? Flags(block) : 0))
    {
    }

    public byte Id => (byte)(Word >> 24);

    /// <summary>The block kind's own byte: facing, growth, half of a door and the like.</summary>
    public byte Data => (byte)(Word >> 8);

    /// <summary>Both light levels as they are stored.</summary>
    public byte Light => (byte)(Word >> 16);

    public byte FacesMask => (byte)Word;

    public int SkyLight => (int)(Word >> SkyLightShift) & 0xF;

    public int BlockLight => (int)(Word >> BlockLightShift) & 0xF;

    /// <summary>The kind of block, or null for air and for an id without a block.</summary>
    public Block? Block => Id == 0 ? null : BlockSet.Instance[Id];

    public bool IsAir => Word < 1u << 24;

    /// <summary>Air, or an id that no block has.</summary>
    public bool IsEmpty => IsAir || BlockSet.Instance[Id] == null;

    public bool IsTransparent => (Word & SolidBlockMask) == 0;

    public bool IsBlockVisible => (Word & VisibleBlockMask) != 0;

    public bool IsStub => Word >= 255u << 24;

    /// <summary>The bottom of the world.</summary>
    public bool IsUndestroyable => Id == BlockSet.BEDROCK_ID;

    public bool IsFluid => Id is >= BlockSet.WATER_ID and <= BlockSet.STILL_LAVA_ID;

    /// <summary>Takes its light from its neighbours instead of spreading it.</summary>
    public bool IsPartlyTransparent => Id == BlockSet.SLAB_ID;

    public bool IsDestroyable => !IsStub && !IsFluid && !IsEmpty;

    /// <summary>Bodies can't pass. The cells outside the loaded world are obstacles too.</summary>
    public bool IsObstacle =>
        !IsFluid && Id != BlockSet.SnowId && Block is { } block && block is not (CrossBlock or LadderBlock);

    public bool HasTileEntity => Block is { TileProvider: true };

    public string Name => Id == 0 ? "Air" : Block?.Name ?? "";

    public Vector3 Size => Block?.GetSize(this) ?? Vector3.One;

    public Vector3 CursorSize => Block?.GetCursorSize(this) ?? Vector3.One;

    public Vector3 CenterOffset => Block?.GetCenterOffset(this) ?? Vector3.Zero;

    public BlockData WithData(byte data) => new((Word & ~0xFF00u) | (uint)data << 8);

    /// <summary>The same cell with both light levels replaced at once.</summary>
    public BlockData WithLight(byte light) => new((Word & ~LightMask) | (uint)light << 16);

    public BlockData WithLight(int skyLight, int blockLight) =>
        WithLight((byte)((skyLight & 0xF) | (blockLight & 0xF) << 4));

    public BlockData WithSkyLight(int level) => new(WithLevel(Word, SkyLightShift, level));

    public BlockData WithBlockLight(int level) => new(WithLevel(Word, BlockLightShift, level));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static uint WithLevel(uint word, int shift, int level) =>
        (word & ~(0xFu << shift)) | (uint)(level & 0xF) << shift;

    private static uint Pack(byte id, byte data, int skyLight, int blockLight) =>
        (uint)id << 24 | (uint)(blockLight & 0xF) << BlockLightShift | (uint)(skyLight & 0xF) << SkyLightShift | (uint)data << 8;

    private static uint Flags(Block? block)
    {
        if (block == null)
            return 0;
        return block.Transparent ? VisibleBlockMask : VisibleBlockMask | SolidBlockMask;
    }
}

namespace Protocol;

/// <summary>A page of the cells that were changed before the player arrived.</summary>
public sealed class ModifiedBlocksEvent() : ClientGameEvent(S_MODIFIED_BLOCKS)
{
    public ModifiedBlockPack Blocks { get; private set; } = new([], 0, 0);

    public override void Parse(BEBinaryParser parser) => Blocks = ObjectCodec.DecodeBlocks(parser);
}

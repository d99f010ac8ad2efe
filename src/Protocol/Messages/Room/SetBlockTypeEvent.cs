/*
 * Decodes the one changed cell straight from the parser; ObjectCodec alone knows its layout.
 */
namespace Protocol;

/// <summary>A cell has changed.</summary>
public sealed class SetBlockTypeEvent() : ClientGameEvent(S_SET_BLOCK_TYPE)
{
    public BlockInfo BlockInfo { get; private set; }

    public override void Parse(BEBinaryParser parser) => BlockInfo = ObjectCodec.DecodeBlockInfo(parser);
}

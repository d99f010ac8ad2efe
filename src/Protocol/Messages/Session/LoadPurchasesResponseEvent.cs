namespace Protocol;

/// <summary>The server's copy of the wallet.</summary>
public sealed class LoadPurchasesResponseEvent() : ClientGameEvent(S_LOAD_PURCHASES_RES)
{
    /// <summary>Null if the server has none.</summary>
    public string? Purchases { get; private set; }

    public override void Parse(BEBinaryParser parser) => Purchases = IOUtils.GetStr(parser);
}

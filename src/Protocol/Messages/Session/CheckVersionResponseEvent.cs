/*
 * Keeps the text that the server sent, until ChooseText replaces it with one from the lookup for
 * the two update errors; for other codes the server's text stays.
 */
namespace Protocol;

/// <summary>Whether this build of the game may log in.</summary>
public sealed class CheckVersionResponseEvent() : ClientGameEvent(S_CHECK_VERSION_RESP)
{
    public string ClientMessage { get; private set; } = "";

    public override void Parse(BEBinaryParser parser) => ClientMessage = IOUtils.GetString(parser, ByteArrayLength);

    public override void ChooseText(TextLookup texts) => ClientMessage = Error switch
    {
        ERROR_UPDATE_REQUIRED => texts("Constants.Messages.CriticalUpdateAvailable"),
        ERROR_UPDATE_AVAILABLE => texts("Constants.Messages.UpdateAvailable"),
        _ => ClientMessage,
    };
}

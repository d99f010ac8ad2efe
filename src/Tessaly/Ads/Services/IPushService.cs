namespace Tessaly.Ads;

/// <summary>A message from the publisher. Without a notification it has neither title nor body.</summary>
public sealed record PushMessage(string? Title, string? Body, IReadOnlyDictionary<string, string> Data);

/// <summary>The service that delivers the publisher's messages, on any thread.</summary>
public interface IPushService
{
    void Subscribe(Action<string> tokenReceived, Action<PushMessage> messageReceived);
}

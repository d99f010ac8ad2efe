namespace Tessaly.Online;

/// <summary>The server did not take the connection.</summary>
public sealed class TcpSocketException(string message, Exception? inner = null) : Exception(message, inner);

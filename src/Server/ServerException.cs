namespace Server;

/// <summary>A failure that the operator can mend; its message is all they need to read.</summary>
public sealed class ServerException(string message, Exception? cause = null) : Exception(message, cause);

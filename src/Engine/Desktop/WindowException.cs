namespace Engine.Desktop;

/// <summary>The window can't open. The message is one line for the player.</summary>
public sealed class WindowException(string message) : Exception(message);

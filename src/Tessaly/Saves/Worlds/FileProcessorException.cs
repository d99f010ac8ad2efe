namespace Tessaly.Saves;

/// <summary>The files of a world are corrupt beyond playing it.</summary>
public sealed class FileProcessorException(string message, Exception? inner = null) : Exception(message, inner);

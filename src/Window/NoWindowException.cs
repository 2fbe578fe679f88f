namespace Window;

/// <summary>No window could be opened on this machine; the text says what is missing.</summary>
public sealed class NoWindowException(string message) : Exception(message);

namespace Engine;

/// <summary>How a request ended.</summary>
/// <param name="Code">The status, or 0 when no answer came.</param>
/// <param name="Error">Null after a success.</param>
public sealed record HttpAnswer(int Code, string? Error, byte[] Body)
{
    public bool Succeeded => Error is null;
}

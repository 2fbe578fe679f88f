namespace ContentBuilder;

/// <summary>A mistake that shows only while something is being made, which then is not kept.</summary>
public sealed class ContentException(Place where, string message) : Exception(message)
{
    public Place Where => where;
}

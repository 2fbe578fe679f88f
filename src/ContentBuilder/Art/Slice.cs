namespace ContentBuilder;

/// <summary>The borders of a picture that is stretched, in units of the 128 box, and the interface units of one such unit.</summary>
public sealed record Slice(Place Where, float Left, float Top, float Right, float Bottom, float Scale);

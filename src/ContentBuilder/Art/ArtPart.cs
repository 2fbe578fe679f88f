namespace ContentBuilder;

/// <summary>A shape in a box of 128, with its parameters and their defaults.</summary>
public sealed record ArtPart(Place Where, IReadOnlyDictionary<string, string> Defaults, string Svg);

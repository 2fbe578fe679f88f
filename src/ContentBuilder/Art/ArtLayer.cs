namespace ContentBuilder;

/// <summary>One layer of a picture: shapes that share an outline, its width in units of the 128 box, and whether light falls on it.</summary>
public sealed record ArtLayer(string Svg, float Outline, bool Lit);

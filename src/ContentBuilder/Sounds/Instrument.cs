namespace ContentBuilder;

/// <summary>Tones that sound together under one name.</summary>
/// <param name="Text">Everything that decides how it sounds.</param>
public sealed record Instrument(IReadOnlyList<Tone> Tones, string Text);

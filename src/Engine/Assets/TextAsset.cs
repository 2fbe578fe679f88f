namespace Engine;

/// <summary>A text from a pack, such as a table.</summary>
public sealed record TextAsset(string Name, string Text);

namespace Engine;

/// <summary>The families of the font set. The same Chinese character looks different in simplified and traditional writing.</summary>
public enum FontFamily { Simplified, Traditional, Persian }

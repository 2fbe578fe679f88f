namespace Engine;

/// <summary>How a text is to be laid out. Lengths are in the units of the object that shows it.</summary>
internal struct TextSettings
{
    public float Size;

    /// <summary>The text may get this small to fit its room.</summary>
    public float MinSize;

    public float Width;
    public float Height;
    public bool Wrap;

    /// <summary>Makes all lines about as long as each other.</summary>
    public bool Even;

    public bool Bold;
    public bool Italic;
    public bool Tags;
    public bool RightToLeft;
    public TextSpacing Spacing;
}

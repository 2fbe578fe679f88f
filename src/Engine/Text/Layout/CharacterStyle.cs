namespace Engine;

/// <summary>What tags say about a stretch of characters.</summary>
internal record struct CharacterStyle
{
    public CharacterStyle() { }

    /// <summary>Null takes the colour of the whole text.</summary>
    public Colour? Colour;

    public float Alpha = 1;

    /// <summary>Times the size of the whole text.</summary>
    public float Size = 1;

    public bool Bold;
    public bool Italic;

    /// <summary>One of the golden digits that show stages and bonuses.</summary>
    public bool Gilded;

    /// <summary>The number of the link, or -1.</summary>
    public int Link = -1;
}

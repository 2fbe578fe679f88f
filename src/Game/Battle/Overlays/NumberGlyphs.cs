using System.Numerics;

namespace Game;

/// <summary>The pictures of the characters that numbers in the field are made of.</summary>
internal sealed class NumberGlyphs
{
    // Each has an outline, and neighbours share it.
    private const float Overlap = 0.07f;

    private readonly List<Sprite> m_sprites = [];
    private readonly Dictionary<char, byte> m_glyphLookup = [];

    private NumberGlyphs(SpriteAtlas atlas, string characters, Func<char, string> nameOf)
    {
        foreach (var character in characters)
        {
            if (atlas.Find(nameOf(character)) is { } sprite)
            {
                m_glyphLookup.Add(character, (byte)m_sprites.Count);
                m_sprites.Add(sprite);
            }
        }
    }

    /// <summary>Null before the pictures of battles are loaded.</summary>
    public static NumberGlyphs? Load(string atlasName, string characters, Func<char, string> nameOf)
    {
        var bundles = AssetBundleManager.Instance;
        return bundles.IsBundleLoaded(AssetBundleName.Battle)
            && bundles.LoadLocalAsset<SpriteAtlas>(AssetBundleName.Battle, atlasName) is { } atlas
            && new NumberGlyphs(atlas, characters, nameOf) is { m_sprites.Count: > 0 } glyphs ? glyphs : null;
    }

    /// <summary>Leaves out what has no picture, and ends where there is no more room.</summary>
    /// <returns>How many pictures the text has.</returns>
    public int Write(ReadOnlySpan<char> text, Span<byte> into)
    {
        var length = 0;
        foreach (var character in text[..Math.Min(text.Length, into.Length)])
        {
            if (m_glyphLookup.TryGetValue(char.ToUpperInvariant(character), out var glyph))
            {
                into[length++] = glyph;
            }
        }
        return length;
    }

    public void DrawCentred(DrawList list, ReadOnlySpan<byte> glyphs, Vector2 centre, float scale, uint colour) =>
        Draw(list, glyphs, centre - new Vector2(0, m_sprites[0].Size.Y * scale / 2), scale, colour);

    /// <param name="foot">The middle of the line that they stand on.</param>
    /// <param name="scale">World units for one unit of a picture.</param>
    public void Draw(DrawList list, ReadOnlySpan<byte> glyphs, Vector2 foot, float scale, uint colour)
    {
        var width = 0f;
        foreach (var glyph in glyphs)
        {
            width += AdvanceOf(m_sprites[glyph]);
        }
        var left = foot.X - width * scale / 2;
        foreach (var glyph in glyphs)
        {
            var sprite = m_sprites[glyph];
            var size = sprite.Size * scale;
            var margin = (sprite.Drawn.X + Overlap / 2) * size.X;
            list.AddPicture(sprite, new Rect(left - margin, foot.Y, size.X, size.Y), colour);
            left += AdvanceOf(sprite) * scale;
        }
    }

    private static float AdvanceOf(Sprite sprite) => (sprite.Drawn.Width - Overlap) * sprite.Size.X;
}

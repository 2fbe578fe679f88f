namespace Engine;

/// <summary>
/// The fonts of the game: three families of letters and one of little pictures, in a medium and a heavy weight. Every character comes
/// from the first family that has it, beginning with the one of the language.
/// </summary>
public sealed class FontSet
{
    private static readonly string[] Files = ["NotoSansSC", "NotoSansTC", "Vazirmatn", "NotoEmoji"];
    private static readonly string[] Weights = ["500Medium", "800ExtraBold"];

    // Chinese looks for missing characters in the other Chinese family first.
    private static readonly int[][] Orders = [[0, 1, 2, 3], [1, 0, 2, 3], [2, 0, 1, 3]];

    private readonly World _world;
    private readonly string _folder;
    private readonly FontFace?[] _faces = new FontFace?[Files.Length * Weights.Length];
    private FontFamily _preferred;

    public FontSet(World world, string folder)
    {
        _world = world;
        _folder = folder;
        Shaper = new TextShaper(this);
    }

    /// <summary>Where the script tools/fonts puts the files.</summary>
    public static string CacheFolder => Path.Combine(UserCache.Folder, "fonts-1");

    /// <summary>The family of the current language. A change lays out every text anew.</summary>
    public FontFamily Preferred
    {
        get => _preferred;
        set
        {
            if (_preferred != value)
            {
                _preferred = value;
                foreach (var label in _world.FindAll<Label>())
                {
                    label.Rebuild();
                }
            }
        }
    }

    /// <summary>Set before texts are shown.</summary>
    public WholeWords WholeWords { get; set; } = new();

    internal TextShaper Shaper { get; }

    /// <summary>For measuring texts without showing them.</summary>
    internal TextLayout Measured { get; } = new();

    /// <summary>Opens all files on another thread, so that no window has to wait for one. What is missing is told when it is needed.</summary>
    public void ReadAhead() => Task.Run(() =>
    {
        for (var index = 0; index < _faces.Length; index++)
        {
            Face(index);
        }
    });

    internal FontFace Face(int index)
    {
        if (_faces[index] is not { } face)
        {
            var file = Path.Combine(_folder, $"{Files[index / 2]}_{Weights[index % 2]}.ttf");
            if (!File.Exists(file))
            {
                throw new FileNotFoundException($"The font '{file}' is missing. Run tools/fonts.", file);
            }
            _faces[index] = face = FontFace.Open(file, heavy: index % 2 == 1);
        }
        return face;
    }

    /// <summary>
    /// The font for a character. Blanks and joiners stay with the font before them, so that they part no word, and what only says how the
    /// character before it looks does, too.
    /// </summary>
    internal FontFace FaceFor(int codePoint, bool heavy, FontFace? previous)
    {
        const int asPicture = 0xFE0F;
        if (previous is not null && previous.Heavy == heavy
            && (codePoint == asPicture || (codePoint is ' ' or 0x200C or 0x200D && previous.Has(codePoint))))
        {
            return previous;
        }
        var weight = heavy ? 1 : 0;
        var order = Orders[(int)_preferred];
        foreach (var family in order)
        {
            var face = Face(family * 2 + weight);
            if (face.Has(codePoint))
            {
                return face;
            }
        }
        return Face(order[0] * 2 + weight);
    }
}

using System.Numerics;

namespace Engine;

/// <summary>
/// Words in the interface. Without further settings they look like those on pictures, buttons and bars: heavy, white, with an ink
/// outline. Text on paper is written with outline="false", and bold="false" for whole sentences.
/// </summary>
public sealed class Label : MeshGraphic, ILayoutSize
{
    /// <summary>How far a text shrinks by itself when it is too long.</summary>
    private const float LeastShare = 0.75f;

    private static readonly Colour Ink = Colour.Parse("#2a1924");

    [Authored] private string _text = "";
    [Authored] private float _size = 28;
    [Authored] private float _minSize;
    [Authored] private bool _bold = true;
    [Authored] private bool _italic;
    [Authored] private bool _outline = true;
    [Authored] private TextAlign _align = TextAlign.Centre;
    [Authored] private TextPlace _place = TextPlace.Middle;
    [Authored] private bool _wrap = true;
    [Authored] private bool _tags = true;

    private readonly TextLayout _layout = new();
    private char[] _written = [];
    private int _writtenLength = -1;
    private Colour[] _tints = [];
    private int _tintCount;
    private ITextPreprocessor? _preprocessor;
    private TextSpacing _spacing;
    private bool _rightToLeft;
    private bool _stale = true;
    private int? _caretCharacter;
    private Vector2 _laidFor;

    /// <summary>Raised before the text is laid out anew.</summary>
    public event Action? Rebuilding;

    public string Text
    {
        get
        {
            if (_writtenLength >= 0)
            {
                _text = new string(_written, 0, _writtenLength);
                _writtenLength = -1;
            }
            return _text;
        }
        set
        {
            if (!Characters.SequenceEqual(value))
            {
                _text = value ?? "";
                _writtenLength = -1;
                NoteText();
            }
        }
    }

    /// <summary>
    /// Like setting <see cref="Text"/>, without making a string: for numbers that change all the time. Copies of the object do not
    /// take such a text along.
    /// </summary>
    public void Write(ReadOnlySpan<char> text)
    {
        if (Characters.SequenceEqual(text))
        {
            return;
        }
        if (_written.Length < text.Length)
        {
            _written = new char[Math.Max(16, text.Length * 2)];
        }
        text.CopyTo(_written);
        _writtenLength = text.Length;
        NoteText();
    }

    private ReadOnlySpan<char> Characters => _writtenLength >= 0 ? _written.AsSpan(0, _writtenLength) : _text;

    /// <summary>Height of the font in interface units.</summary>
    public float Size { get => _size; set => Set(ref _size, value); }

    /// <summary>The text may shrink to this size to fit its box; 0 means three quarters of the wanted size.</summary>
    public float MinSize { get => _minSize; set => Set(ref _minSize, value); }

    public bool Bold { get => _bold; set => Set(ref _bold, value); }

    public bool Italic { get => _italic; set => Set(ref _italic, value); }

    public bool Outline { get => _outline; set => Set(ref _outline, value); }

    public TextAlign Align { get => _align; set => Set(ref _align, value); }

    public TextPlace Place { get => _place; set => Set(ref _place, value); }

    public bool Wrap { get => _wrap; set => Set(ref _wrap, value); }

    /// <summary>False shows tags as they are written, as for names that players typed.</summary>
    public bool Tags { get => _tags; set => Set(ref _tags, value); }

    public TextSpacing Spacing { get => _spacing; set => Set(ref _spacing, value); }

    /// <summary>True for texts that are read from right to left. Numbers and Latin words within them keep their own direction.</summary>
    public bool RightToLeft { get => _rightToLeft; set => Set(ref _rightToLeft, value); }

    /// <summary>Sees the text before every layout.</summary>
    public ITextPreprocessor? Preprocessor { get => _preprocessor; set => Set(ref _preprocessor, value); }

    // ---- measures ----

    /// <summary>The width that the text takes when only line feeds break it.</summary>
    public float PreferredWidth => Laid.NaturalWidth * _size;

    /// <summary>The height that the text takes at the width that its box has now.</summary>
    public float PreferredHeight => HeightFor(Room.Width);

    /// <summary>The height that the text takes in a box of this width.</summary>
    public float HeightFor(float width)
    {
        var measured = World.Fonts.Measured;
        Lay(measured, new Vector2(width, float.MaxValue), _size);
        return measured.FullHeight * _size;
    }

    /// <summary>The lines shown.</summary>
    public int LineCount => Laid.LineCount;

    /// <summary>The size that the text got to fit its box.</summary>
    public float ShownSize => Laid.Size;

    /// <summary>The characters shown, without tags.</summary>
    public int CharacterCount => Laid.CharacterCount;

    /// <summary>The rectangle that the text has to fit. In the world it is a mere point, and there is room without end.</summary>
    private Rect Room => Box?.Rect ?? default;

    // ---- single characters ----

    /// <summary>Multiplies the colour of one character of those shown, until the text changes.</summary>
    public void Tint(int character, Colour colour)
    {
        if (_tints.Length < CharacterCount)
        {
            Array.Resize(ref _tints, CharacterCount);
        }
        if (_tintCount < CharacterCount)
        {
            _tints.AsSpan(_tintCount).Fill(Colour.White);
            _tintCount = CharacterCount;
        }
        _tints[character] = colour;
        MarkMesh();
    }

    /// <summary>Where one of the characters shown stands, in the object's own units.</summary>
    public Rect PlaceOf(int character) => Placed.PlaceOf(character);

    /// <summary>The id of the link under a pixel of the screen, or null.</summary>
    public string? LinkAt(Vector2 pixel, Camera camera)
    {
        var character = Placed.CharacterAt(Object.ToLocal(camera.ToWorld(pixel)));
        var link = character < 0 ? -1 : _layout.Styles[_layout.StyleOf[character]].Link;
        return link < 0 ? null : _layout.Links[link];
    }

    // ---- typing ----

    /// <summary>The character before which an input field's caret stands: a line longer than its box moves until it is seen.</summary>
    internal int? CaretCharacter
    {
        get => _caretCharacter;
        set
        {
            _caretCharacter = value;
            MarkMesh();
        }
    }

    /// <summary>Where a caret before this character stands, in the object's own units. It has no width.</summary>
    internal Rect CaretPlace(int character) => Placed.CaretPlace(character);

    /// <summary>The caret's place that is nearest to a point in the object's own units.</summary>
    internal int CaretAt(Vector2 point) => Placed.CaretAt(point);

    // ---- layout ----

    /// <summary>Lays the text out anew before it is next drawn or measured.</summary>
    public void Rebuild()
    {
        _stale = true;
        MarkMesh();
        Box?.MarkLayout();
    }

    private void NoteText()
    {
        _tintCount = 0;
        Rebuild();
        World.NoteTextChanged(this);
    }

    private void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Rebuild();
        }
    }

    private TextLayout Laid
    {
        get
        {
            var room = Box is null ? new Vector2(float.MaxValue) : Room.Size;
            if (_stale || room != _laidFor)
            {
                _laidFor = room;
                Rebuilding?.Invoke();
                Lay(_layout, room, _minSize > 0 ? _minSize : _size * LeastShare);
                // Only now, since the preprocessor may have set the direction.
                _stale = false;
            }
            return _layout;
        }
    }

    /// <summary>The layout with every line in its place.</summary>
    private TextLayout Placed
    {
        get
        {
            Laid.PlaceIn(Room, ShownAlign, _place, _rightToLeft, _caretCharacter);
            return _layout;
        }
    }

    // Numbers, too, begin where the words around them begin.
    private TextAlign ShownAlign => Box is not { IsSwapped: true } ? _align : _align switch
    {
        TextAlign.Start or TextAlign.Left => TextAlign.Right,
        TextAlign.End or TextAlign.Right => TextAlign.Left,
        _ => _align,
    };

    private void Lay(TextLayout layout, Vector2 room, float smallest)
    {
        var text = Characters;
        if (_preprocessor is not null)
        {
            text = _preprocessor.PreprocessText(text);
        }
        World.Fonts.Shaper.Lay(text, new TextSettings
        {
            Size = _size,
            MinSize = smallest,
            Width = room.X,
            Height = room.Y,
            Wrap = _wrap,
            Even = _align == TextAlign.Centre,
            Bold = _bold,
            Italic = _italic,
            Tags = _tags,
            RightToLeft = _rightToLeft,
            Spacing = _spacing,
        }, layout);
    }

    protected override void Build(Mesh mesh, Rect area)
    {
        var glyphs = new GlyphMesh(mesh, Placed) { Tints = _tints.AsSpan(0, _tintCount) };
        if (_outline)
        {
            glyphs.AddOutline(Ink.WithAlpha(Colour.A));
        }
        glyphs.AddLetters(Colour);
        if (Box is null)
        {
            foreach (ref var vertex in mesh.Vertices)
            {
                vertex.Position /= Sprite.UnitsPerCell;
            }
        }
    }
}

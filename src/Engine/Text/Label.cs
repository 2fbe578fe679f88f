using System.Numerics;

namespace Engine;

/// <summary>
/// Words in the interface. Without further settings they look like those on pictures, buttons and bars: heavy, white, with an ink
/// outline. Text on paper is written with outline="false", and bold="false" for whole sentences.
/// </summary>
public class Label : Graphic, ILayoutSize
{
    /// <summary>How far a text shrinks by itself when it is too long.</summary>
    const float LeastShare = 0.75f;

    [Authored] string _text = "";
    [Authored] float _size = 28;
    [Authored] float _minSize;
    [Authored] bool _bold = true;
    [Authored] bool _outline = true;
    [Authored] Colour _outlineColour = Colour.Parse("#2a1924");
    [Authored] TextAlign _align = TextAlign.Centre;
    [Authored] TextPlace _place = TextPlace.Middle;
    [Authored] bool _wrap = true;
    [Authored] bool _tags = true;

    readonly TextLayout _layout = new();
    readonly TextQuads _quads = new();
    Vector2[] _origins = new Vector2[1];
    ITextPreprocessor? _preprocessor;
    bool _rightToLeft;
    bool _layoutStale = true;
    int _fontVersion = -1;
    Vector2 _layoutRoom;
    (Matrix3x2 Place, Vector2 Pivot, Colour Colour, Colour Outline, float Alpha) _drawn;

    public string Text
    {
        get => _text;
        set
        {
            if (_text != value)
            {
                _text = value ?? "";
                Rebuild();
            }
        }
    }

    /// <summary>Height of the font in interface units.</summary>
    public float Size { get => _size; set => Set(ref _size, value); }

    /// <summary>The text may shrink to this size to fit its box; 0 means three quarters of the wanted size.</summary>
    public float MinSize { get => _minSize; set => Set(ref _minSize, value); }

    public bool Bold { get => _bold; set => Set(ref _bold, value); }

    public bool Outline { get => _outline; set => Set(ref _outline, value); }

    public Colour OutlineColour { get => _outlineColour; set => _outlineColour = value; }

    public TextAlign Align { get => _align; set => Set(ref _align, value); }

    public TextPlace Place { get => _place; set => Set(ref _place, value); }

    public bool Wrap { get => _wrap; set => Set(ref _wrap, value); }

    /// <summary>False shows tags as they are written, as for names that players typed.</summary>
    public bool Tags { get => _tags; set => Set(ref _tags, value); }

    /// <summary>True for texts that are read from right to left. Numbers and Latin words within them keep their own direction.</summary>
    public bool RightToLeft { get => _rightToLeft; set => Set(ref _rightToLeft, value); }

    /// <summary>Sees the text before every layout.</summary>
    public ITextPreprocessor? Preprocessor { get => _preprocessor; set => Set(ref _preprocessor, value); }

    /// <summary>The width that the text takes when only line feeds break it.</summary>
    public float PreferredWidth => Layout().NaturalWidth * _size;

    /// <summary>The height of the lines at the width that the box has now.</summary>
    public float PreferredHeight => Layout().Height * _layout.Size;

    public int LineCount => Layout().LineCount;

    /// <summary>Lays the text out anew before it is next drawn or measured.</summary>
    public void Rebuild()
    {
        _layoutStale = true;
        Box?.MarkLayout();
    }

    void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Rebuild();
        }
    }

    TextLayout Layout()
    {
        var room = Box?.Size ?? Vector2.Zero;
        var fonts = World.Fonts;
        if (!_layoutStale && _layoutRoom == room && _fontVersion == fonts.Version)
        {
            return _layout;
        }
        var text = _preprocessor is null ? _text : _preprocessor.PreprocessText(_text);
        _layoutStale = false;
        _layoutRoom = room;
        _fontVersion = fonts.Version;
        fonts.Shaper.Lay(text, new TextSettings
        {
            Size = _size,
            MinSize = _minSize > 0 ? _minSize : _size * LeastShare,
            Width = room.X,
            Height = room.Y,
            Wrap = _wrap,
            Bold = _bold,
            Tags = _tags,
            RightToLeft = _rightToLeft,
        }, _layout);
        _drawn = default;
        return _layout;
    }

    public override void Draw(DrawList list, float alpha)
    {
        Layout();
        var now = (Object.ToWorld, Box!.Pivot, Colour, _outlineColour, alpha);
        if (_drawn != now)
        {
            _drawn = now;
            MakeQuads(alpha);
        }
        _quads.Draw(list, World.Fonts.Pages, Material);
    }

    void MakeQuads(float alpha)
    {
        PlaceLines();
        _quads.Clear();
        var pages = World.Fonts.Pages;
        var toWorld = Object.ToWorld;
        if (_outline)
        {
            _quads.AddOutline(_layout, pages, _origins, _outlineColour.WithAlpha(_outlineColour.A * Colour.A * alpha), toWorld);
        }
        _quads.AddLetters(_layout, pages, _origins, Colour.WithAlpha(Colour.A * alpha), toWorld);
    }

    /// <summary>The left end of every baseline in the object's own units.</summary>
    void PlaceLines()
    {
        // From the baseline to the middle of the letters, in font heights. Persian letters sit lower.
        var middle = _rightToLeft ? 0.28f : 0.365f;
        var size = _layout.Size;
        var box = Box!.Rect;
        var lines = _layout.Lines[_layout.LineCount - 1].Baseline * size;
        var first = _place switch
        {
            TextPlace.Top => box.Y + box.Height - (0.5f + middle) * size,
            TextPlace.Bottom => box.Y + (0.5f - middle) * size + lines,
            _ => box.Y + box.Height / 2 - middle * size + lines / 2,
        };
        var share = _align switch
        {
            TextAlign.Centre => 0.5f,
            TextAlign.Left => 0,
            TextAlign.Right => 1,
            _ => (_align == TextAlign.End) == _rightToLeft ? 0 : 1,
        };
        if (_origins.Length < _layout.LineCount)
        {
            _origins = new Vector2[_layout.Lines.Length];
        }
        for (var i = 0; i < _layout.LineCount; i++)
        {
            ref readonly var line = ref _layout.Lines[i];
            _origins[i] = new Vector2(box.X + (box.Width - line.Width * size) * share, first - line.Baseline * size);
        }
    }
}

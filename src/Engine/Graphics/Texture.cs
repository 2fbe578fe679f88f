namespace Engine;

/// <summary>
/// Pixels for the renderer: RGBA, multiplied by alpha, rows from the top. Atlas and glyph pages have the common page size and
/// become layers of one texture array, so that pictures and words of a screen share draw calls; everything else stands alone.
/// </summary>
public sealed class Texture
{
    public const int PageSize = 2048;

    private readonly Func<byte[]>? _read;
    private readonly Lock _reading = new();
    private byte[]? _pixels;
    private int _layer = -1;

    public Texture(string name, int width, int height, byte[] pixels, bool smooth = true)
        : this(name, width, height, smooth)
    {
        if (pixels.Length != width * height * 4)
        {
            throw new ArgumentException($"Texture '{name}' needs {width * height * 4} bytes, not {pixels.Length}.", nameof(pixels));
        }
        _pixels = pixels;
    }

    /// <summary>For pictures on the disk: their memory is given back once the renderer has them.</summary>
    public Texture(string name, int width, int height, Func<byte[]> read)
        : this(name, width, height, smooth: true) => _read = read;

    private Texture(string name, int width, int height, bool smooth)
    {
        Name = name;
        Width = width;
        Height = height;
        Smooth = smooth;
        MarkChanged(0, 0, width, height);
    }

    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>False for pictures whose pixels must stay sharp squares.</summary>
    public bool Smooth { get; }

    public bool IsPage => Width == PageSize && Height == PageSize && Smooth;

    /// <summary>Rows at the lower end that nothing is drawn on may be missing.</summary>
    public byte[] Pixels
    {
        get
        {
            lock (_reading)
            {
                return _pixels ??= _read!();
            }
        }
    }

    public int RowCount => Pixels.Length / (Width * 4);

    /// <summary>The part that the renderer has to send again: left, top, right, bottom in pixels.</summary>
    public (int Left, int Top, int Right, int Bottom) Changed { get; private set; }

    public bool HasChanges => Changed.Right > Changed.Left;

    /// <summary>A page's place in the texture array, from its first use until it is freed.</summary>
    public int Layer => _layer >= 0 ? _layer : _layer = PageLayers.Take();

    /// <summary>Set by <see cref="Free"/>, until it is drawn again.</summary>
    public bool IsFreed { get; private set; }

    /// <summary>Begins to read a picture that will soon be drawn, so that its first frame does not wait for the disk.</summary>
    public void ReadAhead()
    {
        if (_read is not null && _pixels is null && HasChanges)
        {
            Task.Run(Read);
        }
    }

    /// <summary>Has the pixels at hand, unless the renderer has taken them already.</summary>
    internal void Read()
    {
        lock (_reading)
        {
            if (HasChanges)
            {
                _ = Pixels;
            }
        }
    }

    public void MarkChanged(int left, int top, int width, int height)
    {
        Changed = HasChanges
            ? (Math.Min(Changed.Left, left), Math.Min(Changed.Top, top),
                Math.Max(Changed.Right, left + width), Math.Max(Changed.Bottom, top + height))
            : (left, top, left + width, top + height);
    }

    public void NoteUploaded()
    {
        IsFreed = false;
        lock (_reading)
        {
            Changed = default;
            ForgetPixels();
        }
    }

    /// <summary>Gives all its memory back. Whoever draws it later has it read anew.</summary>
    public void Free()
    {
        IsFreed = true;
        lock (_reading)
        {
            MarkChanged(0, 0, Width, Height);
            ForgetPixels();
        }
        if (_layer >= 0)
        {
            PageLayers.GiveBack(_layer);
            _layer = -1;
        }
    }

    private void ForgetPixels()
    {
        if (_read is not null)
        {
            _pixels = null;
        }
    }
}

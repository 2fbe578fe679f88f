using System.Buffers;
using System.Runtime.InteropServices;
using System.Text;
using K4os.Compression.LZ4;

namespace Engine;

/// <summary>The assets of one label. Each is read from the file when it is first asked for, on any thread, and then kept.</summary>
public sealed class AssetPack
{
    private readonly PackBytes _bytes;
    private readonly long _dataStart;
    private readonly PackDirectory _directory;
    private readonly Texture?[] _textures;
    private readonly Dictionary<string, Func<object>> _readers = [];
    private readonly Dictionary<string, object> _assets = [];

    /// <summary>Templates find their pictures and sounds through the finder.</summary>
    /// <param name="cipher">Null for a file that anybody can read.</param>
    public AssetPack(string path, IAssetFinder finder, PackCipher? cipher = null)
        : this(Path.GetFileNameWithoutExtension(path), path, () => new PackBytes(path, cipher), finder)
    {
    }

    /// <summary>A pack that did not come from the disk.</summary>
    public AssetPack(string label, byte[] content, IAssetFinder finder) : this(label, "memory", () => new PackBytes(content), finder)
    {
    }

    private AssetPack(string label, string place, Func<PackBytes> open, IAssetFinder finder)
    {
        Label = label;
        PackBytes? bytes = null;
        try
        {
            _bytes = bytes = open();
            _directory = PackDirectory.Read(bytes, out _dataStart);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or FormatException)
        {
            // Whoever mends the file must be able to write it.
            bytes?.Dispose();
            throw new InvalidDataException($"The assets '{Label}' cannot be read from {place}. {error.Message}", error);
        }
        _textures = new Texture?[_directory.Textures.Count];
        Atlas = new SpriteAtlas($"{Label}_atlas", _directory.Sprites, TextureAt);
        if (_directory.Sprites.Count > 0)
        {
            _readers.Add(Atlas.Name, () => Atlas);
        }
        foreach (var atlas in _directory.Sprites.Where(x => x.Atlas.Length > 0).GroupBy(x => x.Atlas))
        {
            _readers.Add(atlas.Key, () => new SpriteAtlas(atlas.Key, atlas, TextureAt));
        }
        foreach (var entry in _directory.Sounds)
        {
            _readers.Add(entry.Name, () => ReadSound(entry));
        }
        foreach (var entry in _directory.Texts)
        {
            _readers.Add(entry.Name, () => MakeOf(entry, finder));
        }
    }

    public string Label { get; }

    public long FileLength => _bytes.Length;

    /// <summary>All pictures, which are no assets of their own.</summary>
    public SpriteAtlas Atlas { get; }

    /// <summary>Everything but pictures, in the order of the file.</summary>
    public IReadOnlyCollection<string> AssetNames => _readers.Keys;

    public IEnumerable<string> TemplateNames =>
        _directory.Texts.Where(static entry => entry.Kind == PackedText.Template).Select(static entry => entry.Name);

    /// <summary>Null when the pack holds no such asset.</summary>
    public object? Find(string name)
    {
        lock (_assets)
        {
            if (!_assets.TryGetValue(name, out var asset) && _readers.TryGetValue(name, out var read))
            {
                asset = read();
                _assets.Add(name, asset);
            }
            return asset;
        }
    }

    /// <summary>Reads what is not read yet, so that nothing has to wait for the disk later. Backgrounds come with their first use.</summary>
    public PackLoad Load() => new(this);

    public int TextureCount => _textures.Length;

    public int PageCount => _directory.Textures.Count(static entry => entry.IsPage);

    /// <summary>Null for a picture that stands alone.</summary>
    internal Texture? LoadPage(int index)
    {
        if (!_directory.Textures[index].IsPage)
        {
            return null;
        }
        var page = TextureAt(index);
        page.Read();
        return page;
    }

    private Texture TextureAt(int index)
    {
        lock (_textures)
        {
            var entry = _directory.Textures[index];
            return _textures[index] ??= new Texture(entry.Name, entry.Width, entry.Height, () => ReadPixels(entry));
        }
    }

    private byte[] ReadPixels(PackDirectory.TextureEntry entry)
    {
        var packed = ArrayPool<byte>.Shared.Rent(entry.Data.Length);
        var data = packed.AsSpan(0, entry.Data.Length);
        Read(entry.Data, data);
        var pixels = GC.AllocateUninitializedArray<byte>(LZ4Pickler.UnpickledSize(data));
        LZ4Pickler.Unpickle(data, pixels.AsSpan());
        ArrayPool<byte>.Shared.Return(packed);
        return pixels;
    }

    private AudioClip ReadSound(PackDirectory.SoundEntry entry)
    {
        if (entry.SongLength > 0)
        {
            return new AudioClip(entry.Name, () => ReadSong(entry), entry.SongLength, SongCodec.Channels);
        }
        var samples = GC.AllocateUninitializedArray<short>(entry.Data.Length / sizeof(short));
        Read(entry.Data, MemoryMarshal.AsBytes(samples.AsSpan()));
        return new AudioClip(entry.Name, samples, 1) { Varies = entry.Varies };
    }

    // Nobody has to wait: a song is unpacked much faster than it is played.
    private AudioSamples ReadSong(PackDirectory.SoundEntry entry)
    {
        var samples = new AudioSamples(entry.SongLength);
        Task.Run(() =>
        {
            try
            {
                var packed = new byte[entry.Data.Length];
                Read(entry.Data, packed);
                SongCodec.Unpack(packed, samples);
            }
            catch (Exception error)
            {
                Log.Error($"The song '{entry.Name}' of '{Label}' cannot be played. {error.Message}");
            }
        });
        return samples;
    }

    private object MakeOf(PackDirectory.TextEntry entry, IAssetFinder finder)
    {
        return entry.Kind switch
        {
            PackedText.Template => new Template(entry.Name, world => ReadTemplate(entry, finder, world)),
            PackedText.Clip => Clip.ReadAll(ReadText(entry.Data), (_, problem) => Report(problem))[0],
            PackedText.Material => MaterialText.Read(entry.Name, ReadText(entry.Data), Report),
            _ => new TextAsset(entry.Name, ReadText(entry.Data)),
        };

        void Report(string problem) => Log.Error($"'{entry.Name}' of '{Label}': {problem}");
    }

    // The content build has read it before, so problems mean that the program is another one.
    private SceneObject ReadTemplate(PackDirectory.TextEntry entry, IAssetFinder finder, World world)
    {
        var reader = new TemplateReader(finder, world);
        var template = reader.Read(entry.Name, ReadText(entry.Data));
        foreach (var problem in reader.Problems)
        {
            Log.Error($"Template '{entry.Name}' of '{Label}': {problem.Text}");
        }
        return template?.Prototype ?? new SceneObject(entry.Name, Template.Holder(world), active: false, world);
    }

    private string ReadText(PackDirectory.Piece piece)
    {
        var bytes = new byte[piece.Length];
        Read(piece, bytes);
        return Encoding.UTF8.GetString(bytes);
    }

    private void Read(PackDirectory.Piece piece, Span<byte> into)
    {
        if (!_bytes.TryRead(_dataStart + piece.Start, into))
        {
            throw new InvalidDataException($"The assets '{Label}' are cut off.");
        }
    }
}

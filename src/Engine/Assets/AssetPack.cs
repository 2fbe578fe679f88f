using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// The assets of one label, read from its file as they are asked for; each is made once. Everything but templates may be asked for
/// on any thread.
/// </summary>
public sealed class AssetPack
{
    readonly SafeFileHandle _file;
    readonly long _dataStart;
    readonly IAssetFinder _assets;
    readonly Lazy<Texture>[] _textures;
    readonly Dictionary<string, Lazy<Texture>> _texturesByName = [];
    readonly Dictionary<string, Lazy<AudioClip>> _sounds = [];
    readonly Dictionary<string, Lazy<TextAsset>> _texts = [];
    readonly Dictionary<string, PackDirectory.TextEntry> _templateTexts = [];
    readonly Dictionary<string, Template> _templates = [];
    World? _templateWorld;

    /// <summary>Templates find their pictures and sounds through the finder.</summary>
    public AssetPack(string path, IAssetFinder assets)
    {
        Label = Path.GetFileNameWithoutExtension(path);
        _assets = assets;
        PackDirectory directory;
        try
        {
            using var stream = File.OpenRead(path);
            directory = PackDirectory.Read(stream, out _dataStart);
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            throw new InvalidDataException($"The assets '{Label}' cannot be read from {path}. {error.Message}", error);
        }
        _file = File.OpenHandle(path);
        _textures = [.. directory.Textures.Select(entry => new Lazy<Texture>(() => ReadTexture(entry)))];
        for (var i = 0; i < _textures.Length; i++)
        {
            _texturesByName.Add(directory.Textures[i].Name, _textures[i]);
        }
        Atlas = new SpriteAtlas($"{Label}_atlas", directory.Sprites.ToDictionary(x => x.Name, x => new Lazy<Sprite>(() => MakeSprite(x))));
        foreach (var entry in directory.Sounds)
        {
            _sounds.Add(entry.Name, new Lazy<AudioClip>(() => ReadSound(entry)));
        }
        foreach (var entry in directory.Texts)
        {
            _texts.Add(entry.Name, new Lazy<TextAsset>(() => new TextAsset(entry.Name, ReadText(entry.Data))));
        }
        foreach (var entry in directory.Templates)
        {
            _templateTexts.Add(entry.Name, entry);
        }
    }

    public string Label { get; }

    public SpriteAtlas Atlas { get; }

    public IReadOnlyCollection<string> SoundNames => _sounds.Keys;

    public IReadOnlyCollection<string> TextNames => _texts.Keys;

    public IReadOnlyCollection<string> TemplateNames => _templateTexts.Keys;

    /// <summary>Null when the pack holds no such asset.</summary>
    public object? Find(Type type, string name) =>
        type == typeof(Sprite) ? Atlas.Find(name)
        : type == typeof(Template) ? FindTemplate(name)
        : type == typeof(AudioClip) ? _sounds.GetValueOrDefault(name)?.Value
        : type == typeof(TextAsset) ? _texts.GetValueOrDefault(name)?.Value
        : type == typeof(Texture) ? _texturesByName.GetValueOrDefault(name)?.Value
        : type == typeof(SpriteAtlas) && name == Atlas.Name ? Atlas
        : null;

    Template? FindTemplate(string name)
    {
        if (_templateWorld != World.Current)
        {
            _templates.Clear();
            _templateWorld = World.Current;
        }
        if (_templates.TryGetValue(name, out var known))
        {
            return known;
        }
        if (!_templateTexts.TryGetValue(name, out var entry))
        {
            return null;
        }
        var reader = new TemplateReader(_assets, _templateWorld);
        var template = reader.Read(name, ReadText(entry.Data));
        foreach (var problem in reader.Problems)
        {
            Log.Error($"Template '{name}' of '{Label}': {problem.Text}");
        }
        if (template is not null)
        {
            _templates.Add(name, template);
        }
        return template;
    }

    Texture ReadTexture(PackDirectory.TextureEntry entry)
    {
        var pixels = GC.AllocateUninitializedArray<byte>(entry.Data.Length);
        Read(entry.Data, pixels);
        return new Texture(entry.Name, entry.Width, entry.Height, pixels);
    }

    Sprite MakeSprite(PackDirectory.SpriteEntry entry) => new()
    {
        Name = entry.Name,
        Texture = _textures[entry.Texture].Value,
        Uv = entry.Uv,
        Size = entry.Size,
        Drawn = entry.Drawn,
        Pivot = entry.Pivot,
        Border = entry.Border,
    };

    AudioClip ReadSound(PackDirectory.SoundEntry entry)
    {
        var samples = GC.AllocateUninitializedArray<short>(entry.Data.Length / sizeof(short));
        Read(entry.Data, MemoryMarshal.AsBytes(samples.AsSpan()));
        return new AudioClip(entry.Name, samples, entry.Channels);
    }

    string ReadText(PackDirectory.Piece piece)
    {
        var bytes = new byte[piece.Length];
        Read(piece, bytes);
        return Encoding.UTF8.GetString(bytes);
    }

    void Read(PackDirectory.Piece piece, Span<byte> into)
    {
        var at = _dataStart + piece.Start;
        while (into.Length > 0)
        {
            var count = RandomAccess.Read(_file, into, at);
            if (count == 0)
            {
                throw new InvalidDataException($"The assets '{Label}' are cut off.");
            }
            into = into[count..];
            at += count;
        }
    }
}

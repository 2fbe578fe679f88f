/*
 * Finds the sprites of an atlas by name and makes each one when it is first asked for. The
 * constructor only indexes the entries; Find fetches the texture through the given function and
 * keeps the finished sprite, so that later calls get the same object.
 */
namespace Engine;

/// <summary>All pictures of one label. A page is read when the first of its pictures is asked for.</summary>
public sealed class SpriteAtlas
{
    private readonly Dictionary<string, PackDirectory.SpriteEntry> _entries;
    private readonly Dictionary<string, Sprite> _sprites = [];
    private readonly Func<int, Texture> _textureAt;

    internal SpriteAtlas(string name, IEnumerable<PackDirectory.SpriteEntry> entries, Func<int, Texture> textureAt)
    {
        Name = name;
        // Names must be unique, since a second one of the same name throws here.
        _entries = entries.ToDictionary(x => x.Name);
        _textureAt = textureAt;
    }

    public string Name { get; }

    public IReadOnlyCollection<string> SpriteNames => _entries.Keys;

    /// <summary>Null when there is no such picture.</summary>
    public Sprite? Find(string name)
    {
        // The texture is fetched inside the lock, so other callers wait meanwhile. If that throws,
        // nothing is kept and the next call tries again.
        lock (_sprites)
        {
            if (_sprites.TryGetValue(name, out var known))
            {
                return known;
            }
            if (!_entries.TryGetValue(name, out var entry))
            {
                return null;
            }
            return _sprites[name] = new Sprite
            {
                Name = name,
                Texture = _textureAt(entry.Texture),
                Uv = entry.Uv,
                Size = entry.Size,
                Drawn = entry.Drawn,
                Pivot = entry.Pivot,
                Border = entry.Border,
            };
        }
    }
}

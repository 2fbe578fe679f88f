namespace Engine;

/// <summary>All sprites of one label. A page is read when the first of its sprites is asked for.</summary>
public sealed class SpriteAtlas
{
    readonly Dictionary<string, Lazy<Sprite>> _sprites;

    internal SpriteAtlas(string name, Dictionary<string, Lazy<Sprite>> sprites)
    {
        Name = name;
        _sprites = sprites;
    }

    public string Name { get; }

    public IReadOnlyCollection<string> SpriteNames => _sprites.Keys;

    /// <summary>Null when there is no such sprite.</summary>
    public Sprite? Find(string name) => _sprites.TryGetValue(name, out var sprite) ? sprite.Value : null;
}

using System.Numerics;

namespace ContentBuilder;

/// <summary>Places the pictures of one label on pages, in rows of falling height, and describes them for the game.</summary>
public sealed class AtlasBuilder(string label, PackWriter pack)
{
    /// <summary>Pixels between neighbours, so that shrunken pictures do not mix.</summary>
    const int Gap = 4;

    /// <summary>What is wider or higher stands alone and can be freed alone.</summary>
    const int Largest = 1024;

    /// <summary>A picture with what the game has to know of it. Size, pivot and border count interface units and fractions as <see cref="Sprite"/> does.</summary>
    public readonly record struct Item(string Name, Picture Picture, Vector2 Size, Rect Drawn, Vector2 Pivot, Vector4 Border);

    readonly List<byte[]> _pages = [];
    int _x;
    int _y;
    int _rowHeight;

    public void Build(IEnumerable<Item> items)
    {
        var sorted = items.OrderByDescending(x => x.Picture.Height).ThenBy(x => x.Name, StringComparer.Ordinal).ToList();
        var alone = sorted.Where(x => Math.Max(x.Picture.Width, x.Picture.Height) > Largest).ToList();
        foreach (var item in alone)
        {
            pack.AddSprite(Describe(item, pack.TextureCount, new Vector4(0, 0, 1, 1)));
            pack.AddTexture(item.Name, item.Picture.Width, item.Picture.Height, item.Picture.Pixels);
        }
        var firstPage = pack.TextureCount;
        foreach (var item in sorted.Except(alone))
        {
            var (page, x, y) = Place(item.Picture);
            var area = new Vector4(x, y, x + item.Picture.Width, y + item.Picture.Height) / Texture.PageSize;
            pack.AddSprite(Describe(item, firstPage + page, area));
        }
        for (var i = 0; i < _pages.Count; i++)
        {
            pack.AddTexture($"{label}_page{i}", Texture.PageSize, Texture.PageSize, _pages[i]);
        }
    }

    static PackDirectory.SpriteEntry Describe(Item item, int texture, Vector4 uv) =>
        new(item.Name, texture, uv, item.Size, item.Drawn, item.Pivot, item.Border);

    (int Page, int X, int Y) Place(Picture picture)
    {
        if (_x + picture.Width + Gap > Texture.PageSize)
        {
            _x = Gap;
            _y += _rowHeight + Gap;
            _rowHeight = 0;
        }
        if (_pages.Count == 0 || _y + picture.Height + Gap > Texture.PageSize)
        {
            _pages.Add(new byte[Texture.PageSize * Texture.PageSize * 4]);
            _x = Gap;
            _y = Gap;
            _rowHeight = 0;
        }
        var place = (_pages.Count - 1, _x, _y);
        for (var row = 0; row < picture.Height; row++)
        {
            picture.Pixels.AsSpan(row * picture.Width * 4, picture.Width * 4)
                .CopyTo(_pages[^1].AsSpan(((_y + row) * Texture.PageSize + _x) * 4));
        }
        _x += picture.Width + Gap;
        _rowHeight = Math.Max(_rowHeight, picture.Height);
        return place;
    }
}

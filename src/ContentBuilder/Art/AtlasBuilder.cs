using System.Numerics;

namespace ContentBuilder;

/// <summary>Places the pictures of one label on pages, in rows of falling height, and describes them for the game.</summary>
public sealed class AtlasBuilder(string label, PackWriter pack)
{
    /// <summary>What is wider or higher stands alone and can be freed alone.</summary>
    private const int Largest = 768;

    /// <summary>A picture with what the game has to know of it, in the measures of <see cref="Sprite"/>.</summary>
    /// <param name="Atlas">The smaller atlas it also belongs to, whose pictures share a page; usually empty.</param>
    /// <param name="MirrorOf">Its mirror image, whose pixels serve for both; usually empty.</param>
    public readonly record struct Item(
        string Name, string Atlas, Picture Picture, Vector2 Size, Rect Drawn, Vector2 Pivot, Vector4 Border, string MirrorOf);

    private readonly List<byte[]> _pages = [];
    private readonly Dictionary<string, (int Texture, Vector4 Uv)> _places = [];
    private Shelves _shelves;

    public void Build(IEnumerable<Item> items)
    {
        var all = items.ToLookup(x => x.MirrorOf.Length > 0);
        var sorted = all[false].OrderByDescending(x => x.Picture.Height).ThenBy(x => x.Name, StringComparer.Ordinal).ToList();
        var alone = sorted.Where(x => Math.Max(x.Picture.Width, x.Picture.Height) > Largest).ToList();
        foreach (var item in alone)
        {
            AddSprite(item, pack.TextureCount, new Vector4(0, 0, 1, 1));
            pack.AddTexture(item.Name, item.Picture.Width, item.Picture.Height, item.Picture.Pixels);
        }
        var firstPage = pack.TextureCount;
        foreach (var atlas in sorted.Except(alone).GroupBy(x => x.Atlas).OrderBy(x => x.Key, StringComparer.Ordinal))
        {
            if (atlas.Key.Length > 0)
            {
                KeepTogether(atlas);
            }
            var places = new Dictionary<Picture, (int Page, int X, int Y)>(ReferenceEqualityComparer.Instance);
            foreach (var item in atlas)
            {
                if (!places.TryGetValue(item.Picture, out var place))
                {
                    places.Add(item.Picture, place = _shelves.Add(item.Picture.Width, item.Picture.Height));
                    Copy(item.Picture, place.Page, place.X, place.Y);
                }
                var (page, x, y) = place;
                var rim = item.Picture.Rim;
                var area = new Vector4(x + rim, y + rim, x + item.Picture.Width - rim, y + item.Picture.Height - rim);
                AddSprite(item, firstPage + page, area / Texture.PageSize);
            }
        }
        foreach (var mirrored in all[true])
        {
            var (texture, uv) = _places[mirrored.MirrorOf];
            var drawn = mirrored.Drawn with { X = 1 - mirrored.Drawn.X - mirrored.Drawn.Width };
            var pivot = mirrored.Pivot with { X = 1 - mirrored.Pivot.X };
            AddSprite(mirrored with { Drawn = drawn, Pivot = pivot }, texture, uv with { X = uv.Z, Z = uv.X });
        }
        for (var i = 0; i < _pages.Count; i++)
        {
            pack.AddTexture($"{label}_page{i}", Texture.PageSize, Texture.PageSize, WithoutEmptyEnd(_pages[i]));
        }
    }

    /// <summary>Small labels fill a fraction of their page. The gap below the last picture stays, as between pictures.</summary>
    private static byte[] WithoutEmptyEnd(byte[] page)
    {
        const int row = Texture.PageSize * 4;
        var drawnRows = (page.AsSpan().LastIndexOfAnyExcept((byte)0) + row) / row;
        return page[..(Math.Min(Texture.PageSize, Shelves.NextPlace(drawnRows)) * row)];
    }

    private void KeepTogether(IEnumerable<Item> atlas)
    {
        _shelves.StartRow();
        var trial = _shelves;
        foreach (var item in atlas)
        {
            trial.Add(item.Picture.Width, item.Picture.Height);
        }
        if (trial.Page != _shelves.Page)
        {
            _shelves.StartPage();
        }
    }

    private void AddSprite(Item item, int texture, Vector4 uv)
    {
        _places[item.Name] = (texture, uv);
        pack.AddSprite(new PackDirectory.SpriteEntry(item.Name, item.Atlas, texture, uv, item.Size, item.Drawn, item.Pivot, item.Border));
    }

    private void Copy(Picture picture, int page, int x, int y)
    {
        while (page >= _pages.Count)
        {
            _pages.Add(new byte[Texture.PageSize * Texture.PageSize * 4]);
        }
        for (var row = 0; row < picture.Height; row++)
        {
            picture.Pixels.AsSpan(row * picture.Width * 4, picture.Width * 4)
                .CopyTo(_pages[page].AsSpan(((y + row) * Texture.PageSize + x) * 4));
        }
    }
}

using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Pages full of glyph cells. A cell needs one number for each pixel, so a page holds four layers of cells, one in each colour
/// channel. Cells are made when a text first needs them and stay.
/// </summary>
sealed class GlyphPages
{
    readonly List<Texture> _pages = [];
    readonly Dictionary<int, int> _known = [];
    readonly DistanceField _field = new();
    GlyphCell[] _cells = new GlyphCell[512];

    // Where the next cell goes. The start stands for a full page, so that the first cell opens one.
    int _channel = 3;
    int _left;
    int _top = Texture.PageSize;
    int _rowHeight;

    public Texture Page(int index) => _pages[index];

    public ref readonly GlyphCell Cell(int index) => ref _cells[index];

    /// <summary>The number of the cell that holds a glyph.</summary>
    public int Find(FontFace face, int glyph)
    {
        var key = face.Index << 16 | glyph;
        if (!_known.TryGetValue(key, out var index))
        {
            index = _known.Count;
            if (index == _cells.Length)
            {
                Array.Resize(ref _cells, index * 2);
            }
            _cells[index] = Make(face, glyph);
            _known.Add(key, index);
        }
        return index;
    }

    GlyphCell Make(FontFace face, int glyph)
    {
        using var outline = face.OutlineOf(glyph);
        if (outline is null || outline.IsEmpty)
        {
            return new GlyphCell { Page = -1 };
        }
        var bounds = outline.TightBounds;
        var left = (int)MathF.Floor(bounds.Left) - GlyphCell.Margin;
        var top = (int)MathF.Floor(bounds.Top) - GlyphCell.Margin;
        var width = (int)MathF.Ceiling(bounds.Right) + GlyphCell.Margin - left;
        var height = (int)MathF.Ceiling(bounds.Bottom) + GlyphCell.Margin - top;
        MakeRoom(width, height);
        var page = _pages[^1];
        _field.Draw(outline, left, top, width, height, page.Pixels, (_top * Texture.PageSize + _left) * 4 + _channel);
        page.MarkChanged(_left, _top, width, height);
        var cell = new GlyphCell
        {
            Page = _pages.Count - 1,
            Channel = _channel,
            Uv = new Vector4(_left, _top, _left + width, _top + height) / Texture.PageSize,
            Area = Rect.FromCorners(new Vector2(left, -top - height) / GlyphCell.Pixels, new Vector2(left + width, -top) / GlyphCell.Pixels),
        };
        _left += width;
        return cell;
    }

    void MakeRoom(int width, int height)
    {
        if (_left + width > Texture.PageSize)
        {
            _left = 0;
            _top += _rowHeight;
            _rowHeight = 0;
        }
        _rowHeight = Math.Max(_rowHeight, height);
        if (_top + _rowHeight <= Texture.PageSize)
        {
            return;
        }
        _left = 0;
        _top = 0;
        _rowHeight = height;
        _channel = (_channel + 1) % 4;
        if (_channel == 0)
        {
            var pixels = new byte[Texture.PageSize * Texture.PageSize * 4];
            _pages.Add(new Texture($"glyphs {_pages.Count + 1}", Texture.PageSize, Texture.PageSize, pixels));
        }
    }
}

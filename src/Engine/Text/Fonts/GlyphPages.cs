using System.Numerics;

namespace Engine;

/// <summary>
/// Pages full of glyph cells. A cell needs one number for each pixel, so a page holds four layers of cells, one in each colour
/// channel. Cells are made when a text first needs them, stay, and serve all worlds.
/// </summary>
internal static class GlyphPages
{
    private static readonly Lock Making = new();
    private static readonly List<Texture> Pages = [];
    private static readonly DistanceField Field = new();
    private static GlyphCell[] s_cells = new GlyphCell[512];

    // Number 0 stands for glyphs that have no cell yet.
    private static int s_cellCount = 1;

    // Where the next cell goes. The start stands for a full page, so that the first cell opens one.
    private static int s_channel = 3;
    private static int s_left;
    private static int s_top = Texture.PageSize;
    private static int s_rowHeight;

    public static Texture Page(int index) => Pages[index];

    public static ref readonly GlyphCell Cell(int number) => ref s_cells[number];

    /// <summary>The number of the cell that holds a glyph.</summary>
    public static int Find(FontFace face, int glyph)
    {
        var number = Volatile.Read(ref face.Cells[glyph]);
        return number > 0 ? number : Add(face, glyph);
    }

    private static int Add(FontFace face, int glyph)
    {
        lock (Making)
        {
            if (face.Cells[glyph] == 0)
            {
                if (s_cellCount == s_cells.Length)
                {
                    Array.Resize(ref s_cells, s_cellCount * 2);
                }
                s_cells[s_cellCount] = Make(face, glyph);
                Volatile.Write(ref face.Cells[glyph], s_cellCount++);
            }
            return face.Cells[glyph];
        }
    }

    private static GlyphCell Make(FontFace face, int glyph)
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
        var page = Pages[^1];
        Field.Draw(outline, left, top, width, height, page.Pixels, (s_top * Texture.PageSize + s_left) * 4 + s_channel);
        page.MarkChanged(s_left, s_top, width, height);
        var cell = new GlyphCell
        {
            Page = Pages.Count - 1,
            Channel = s_channel,
            Uv = new Vector4(s_left, s_top, s_left + width, s_top + height) / Texture.PageSize,
            Area = Rect.FromCorners(new Vector2(left, -top - height) / GlyphCell.Pixels, new Vector2(left + width, -top) / GlyphCell.Pixels),
        };
        s_left += width;
        return cell;
    }

    private static void MakeRoom(int width, int height)
    {
        if (s_left + width > Texture.PageSize)
        {
            s_left = 0;
            s_top += s_rowHeight;
            s_rowHeight = 0;
        }
        s_rowHeight = Math.Max(s_rowHeight, height);
        if (s_top + s_rowHeight <= Texture.PageSize)
        {
            return;
        }
        s_left = 0;
        s_top = 0;
        s_rowHeight = height;
        s_channel = (s_channel + 1) % 4;
        if (s_channel == 0)
        {
            var pixels = new byte[Texture.PageSize * Texture.PageSize * 4];
            Pages.Add(new Texture($"glyphs {Pages.Count + 1}", Texture.PageSize, Texture.PageSize, pixels));
        }
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Cuts a sprite into the quads that fill an area: stretched around its borders, repeated, or as a sector.</summary>
internal readonly ref struct ImageMesh(Mesh mesh, Sprite? sprite, Rect area, uint colour, float borderScale = 1)
{
    private const int MostPieces = 64;

    /// <summary>A stretch of one axis with the part of the texture it shows.</summary>
    private record struct Piece(float From, float To, float UvFrom, float UvTo);

    /// <summary>Adds the whole picture as far as it lies in the visible part, which may be larger than the area.</summary>
    public void Add(Rect visible, bool tiled)
    {
        if (sprite is null)
        {
            mesh.AddRect(null, visible.Cut(area), default, colour);
            return;
        }
        Span<Piece> columns = stackalloc Piece[MostPieces];
        Span<Piece> rows = stackalloc Piece[MostPieces];
        var (drawn, uv, border, size) = (sprite.Drawn, sprite.Uv, sprite.Border, sprite.Size);
        if (tiled)
        {
            columns = Repeat(columns, area.X, area.Width, size.X, drawn.X, drawn.X + drawn.Width, uv.X, uv.Z);
            rows = Repeat(rows, area.Y, area.Height, size.Y, drawn.Y, drawn.Y + drawn.Height, uv.W, uv.Y);
        }
        else
        {
            var scale = BorderScale(border, size);
            columns = Stretch(columns, area.X, area.Width, size.X, border.X, border.Z, scale, drawn.X, drawn.X + drawn.Width, uv.X, uv.Z);
            rows = Stretch(rows, area.Y, area.Height, size.Y, border.Y, border.W, scale, drawn.Y, drawn.Y + drawn.Height, uv.W, uv.Y);
        }
        columns = CutTo(columns, visible.X, visible.X + visible.Width);
        rows = CutTo(rows, visible.Y, visible.Y + visible.Height);
        var room = mesh.Add(sprite.Texture, columns.Length * rows.Length);
        foreach (var row in rows)
        {
            foreach (var column in columns)
            {
                room[0] = Corner(column.From, row.From, column.UvFrom, row.UvFrom);
                room[1] = Corner(column.From, row.To, column.UvFrom, row.UvTo);
                room[2] = Corner(column.To, row.To, column.UvTo, row.UvTo);
                room[3] = Corner(column.To, row.From, column.UvTo, row.UvFrom);
                room = room[4..];
            }
        }
    }

    private Vertex Corner(float x, float y, float u, float v) => new() { Position = new Vector2(x, y), Uv = new Vector2(u, v), Colour = colour };

    /// <summary>
    /// Borders keep their size, but shrink with an area that is too small for them. A picture whose borders leave nothing to
    /// stretch on one axis, like a round-ended bar, is scaled to the area on that axis.
    /// </summary>
    private float BorderScale(Vector4 border, Vector2 size)
    {
        var (across, down) = (border.X + border.Z, border.Y + border.W);
        if (down >= size.Y && down > 0)
        {
            return Math.Min(area.Height / size.Y, across > 0 ? area.Width / across : float.MaxValue);
        }
        if (across >= size.X && across > 0)
        {
            return Math.Min(area.Width / size.X, down > 0 ? area.Height / down : float.MaxValue);
        }
        return Math.Min(borderScale, Math.Min(across > 0 ? area.Width / across : borderScale, down > 0 ? area.Height / down : borderScale));
    }

    private static Span<Piece> Stretch(
        Span<Piece> pieces, float start, float length, float size, float low, float high, float scale,
        float drawnFrom, float drawnTo, float uvFrom, float uvTo)
    {
        // Cuts in units of the sprite; the margins that were trimmed off it are left out.
        var first = drawnFrom * size;
        var last = drawnTo * size;
        Span<float> cuts = [first, Math.Clamp(low, first, last), Math.Clamp(size - high, first, last), last];
        var count = 0;
        for (var i = 0; i < 3; i++)
        {
            if (cuts[i + 1] > cuts[i])
            {
                pieces[count++] = new Piece(Place(cuts[i]), Place(cuts[i + 1]), Uv(cuts[i]), Uv(cuts[i + 1]));
            }
        }
        return pieces[..count];

        float Place(float at)
        {
            if (at <= low && low > 0)
            {
                return start + at * scale;
            }
            if (at >= size - high && high > 0)
            {
                return start + length - (size - at) * scale;
            }
            return start + low * scale + (at - low) / (size - low - high) * (length - (low + high) * scale);
        }

        float Uv(float at) => uvFrom + (at - first) / (last - first) * (uvTo - uvFrom);
    }

    private static Span<Piece> Repeat(
        Span<Piece> pieces, float start, float length, float size, float drawnFrom, float drawnTo, float uvFrom, float uvTo)
    {
        var count = Math.Clamp((int)MathF.Ceiling(length / size), 0, MostPieces);
        for (var i = 0; i < count; i++)
        {
            pieces[i] = new Piece(start + (i + drawnFrom) * size, start + (i + drawnTo) * size, uvFrom, uvTo);
        }
        return CutTo(pieces[..count], start, start + length);
    }

    private static Span<Piece> CutTo(Span<Piece> pieces, float from, float to)
    {
        var count = 0;
        foreach (var piece in pieces)
        {
            var low = Math.Max(piece.From, from);
            var high = Math.Min(piece.To, to);
            if (high > low)
            {
                var uvPerUnit = (piece.UvTo - piece.UvFrom) / (piece.To - piece.From);
                pieces[count++] = new Piece(low, high, piece.UvFrom + (low - piece.From) * uvPerUnit, piece.UvTo + (high - piece.To) * uvPerUnit);
            }
        }
        return pieces[..count];
    }

    /// <summary>Adds the part of the picture that a hand has passed, which starts at the top.</summary>
    public void AddSector(float fill, bool clockwise)
    {
        var drawn = sprite?.Drawn ?? new Rect(0, 0, 1, 1);
        var uv = sprite?.Uv ?? default;
        var shown = new Rect(area.X + drawn.X * area.Width, area.Y + drawn.Y * area.Height, drawn.Width * area.Width, drawn.Height * area.Height);
        var tint = colour;
        ReadOnlySpan<float> corners = [0, 0.125f, 0.375f, 0.625f, 0.875f, 1];
        for (var i = 0; i < corners.Length - 1 && corners[i] < fill; i++)
        {
            var room = mesh.Add(sprite?.Texture, 1);
            room[0] = At(Vector2.Zero);
            room[1] = At(OnEdge(corners[i]));
            room[2] = room[3] = At(OnEdge(Math.Min(corners[i + 1], fill)));
        }

        // Where the hand of a clock meets a square around it that reaches from -1 to 1.
        Vector2 OnEdge(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(clockwise ? sin : -sin, cos) / Math.Max(Math.Abs(sin), Math.Abs(cos));
        }

        Vertex At(Vector2 point) => new()
        {
            Position = shown.Centre + point / 2 * shown.Size,
            Uv = new Vector2(uv.X + (1 + point.X) / 2 * (uv.Z - uv.X), uv.W + (1 + point.Y) / 2 * (uv.Y - uv.W)),
            Colour = tint,
        };
    }
}

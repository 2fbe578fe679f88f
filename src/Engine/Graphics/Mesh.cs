using System.Numerics;

namespace Engine;

/// <summary>
/// The quads of one graphic: first in the units of its object, as built, then placed in the world, ready to be copied into the
/// draw list of every frame.
/// </summary>
public sealed class Mesh
{
    private struct Run
    {
        public Texture? Texture;
        public int Quads;
        public float Page;
    }

    private Vertex[] _built = [];
    private Vertex[] _placed = [];
    private Run[] _runs = [];
    private int _runCount;
    private int _quadCount;

    /// <summary>Nothing of it shows, such as a sheet that only catches touches.</summary>
    private bool _isClear;

    /// <summary>What was built, for those who rewrite it: four vertices for each quad.</summary>
    public Span<Vertex> Vertices => _built.AsSpan(0, _quadCount * 4);

    public void Clear()
    {
        _quadCount = 0;
        _runCount = 0;
    }

    /// <summary>
    /// Room for quads, four vertices each: lower left, upper left, upper right, lower right. Valid until the next call.
    /// <see cref="Vertex.Page"/> is 0 for pictures and <see cref="Vertex.Glyph"/> for glyphs; the texture's page is added later.
    /// Without a texture they show their colour alone.
    /// </summary>
    public Span<Vertex> Add(Texture? texture, int quads)
    {
        var needed = (_quadCount + quads) * 4;
        if (needed > _built.Length)
        {
            Array.Resize(ref _built, Math.Max(needed, _built.Length * 2));
        }
        if (_runCount == 0 || _runs[_runCount - 1].Texture != texture)
        {
            if (_runCount == _runs.Length)
            {
                Array.Resize(ref _runs, _runCount + 1);
            }
            _runs[_runCount++] = new Run { Texture = texture };
        }
        _runs[_runCount - 1].Quads += quads;
        var room = _built.AsSpan(_quadCount * 4, quads * 4);
        room.Clear();
        _quadCount += quads;
        return room;
    }

    /// <summary>An upright quad with one picture.</summary>
    public void AddRect(Texture? texture, Rect area, Vector4 uv, uint colour)
    {
        var room = Add(texture, 1);
        room[0] = new Vertex { Position = area.Min, Uv = new Vector2(uv.X, uv.W), Colour = colour };
        room[1] = new Vertex { Position = new Vector2(area.X, area.Y + area.Height), Uv = new Vector2(uv.X, uv.Y), Colour = colour };
        room[2] = new Vertex { Position = area.Max, Uv = new Vector2(uv.Z, uv.Y), Colour = colour };
        room[3] = new Vertex { Position = new Vector2(area.X + area.Width, area.Y), Uv = new Vector2(uv.Z, uv.W), Colour = colour };
    }

    /// <summary>A line through points. The picture runs along it once, with its left edge at the first point.</summary>
    public void AddLine(Texture? texture, ReadOnlySpan<Vector2> points, float width, Vector4 uv, uint colour)
    {
        if (points.Length < 2)
        {
            return;
        }
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
        {
            length += Vector2.Distance(points[i - 1], points[i]);
        }
        var room = Add(texture, points.Length - 1);
        var walked = 0f;
        for (var i = 0; i < points.Length; i++)
        {
            walked += i == 0 ? 0 : Vector2.Distance(points[i - 1], points[i]);
            var across = float.Lerp(uv.X, uv.Z, length > 0 ? walked / length : 0);
            var side = SideAt(points, i) * (width / 2);
            var lower = new Vertex { Position = points[i] - side, Uv = new Vector2(across, uv.W), Colour = colour };
            var upper = new Vertex { Position = points[i] + side, Uv = new Vector2(across, uv.Y), Colour = colour };
            if (i > 0)
            {
                room[i * 4 - 2] = upper;
                room[i * 4 - 1] = lower;
            }
            if (i < points.Length - 1)
            {
                room[i * 4] = lower;
                room[i * 4 + 1] = upper;
            }
        }
    }

    /// <summary>To the left edge of a line, longer at corners so that it keeps its width, but never a spike.</summary>
    private static Vector2 SideAt(ReadOnlySpan<Vector2> points, int place)
    {
        var before = place > 0 ? (points[place] - points[place - 1]).Direction() : Vector2.Zero;
        var after = place < points.Length - 1 ? (points[place + 1] - points[place]).Direction() : Vector2.Zero;
        var along = (before + after).Direction();
        if (along == Vector2.Zero)
        {
            along = before;
        }
        var bend = Math.Max(Vector2.Dot(along, before), Vector2.Dot(along, after));
        return new Vector2(-along.Y, along.X) / Math.Max(bend, 0.5f);
    }

    internal void Place(in Matrix3x2 toWorld, float alpha)
    {
        if (_placed.Length < _quadCount * 4)
        {
            _placed = new Vertex[_built.Length];
        }
        var share = (uint)(Math.Clamp(alpha, 0, 1) * 256);
        var colours = 0u;
        for (var i = 0; i < _quadCount * 4; i++)
        {
            ref var vertex = ref _placed[i];
            vertex = _built[i];
            vertex.Position = Vector2.Transform(vertex.Position, toWorld);
            vertex.Colour = Fade(vertex.Colour, share);
            colours |= vertex.Colour;
        }
        _isClear = colours == 0;
        for (var i = 0; i < _runCount; i++)
        {
            _runs[i].Page = 0;
        }
    }

    // All four parts of a packed colour are multiplied by alpha, so fading scales them alike, two at a time.
    private static uint Fade(uint colour, uint share) =>
        share == 256 ? colour : ((colour & 0xff00ff) * share >> 8 & 0xff00ff) | ((colour >> 8 & 0xff00ff) * share & 0xff00ff00);

    internal void CopyTo(DrawList list, Material? material)
    {
        if (_isClear)
        {
            return;
        }
        var first = 0;
        for (var i = 0; i < _runCount; i++)
        {
            ref var run = ref _runs[i];
            var placed = _placed.AsSpan(first, run.Quads * 4);
            var room = list.Add(run.Texture, material, run.Quads, out var page);
            if (page != run.Page)
            {
                foreach (ref var vertex in placed)
                {
                    vertex.Page += page - run.Page;
                }
                run.Page = page;
            }
            placed.CopyTo(room);
            first += run.Quads * 4;
        }
    }
}

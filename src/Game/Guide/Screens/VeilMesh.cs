/*
 * Builds coloured quads for a sheet with a hole in it, straight-edged or round, and finds where a
 * box lies in another object's units. AddFrame passes four strips to AddArea, which leaves out
 * empty ones, while AddRing writes its vertices straight into the mesh.
 */
using System.Numerics;

namespace Game;

/// <summary>The pieces that a dark sheet with a hole is made of.</summary>
internal static class VeilMesh
{
    public static void AddArea(this Mesh mesh, Rect area, Colour colour)
    {
        if (area.Width > 0 && area.Height > 0)
        {
            mesh.AddRect(null, area, default, colour.Packed);
        }
    }

    /// <summary>Everything but a hole that lies inside.</summary>
    public static void AddFrame(this Mesh mesh, Rect full, Rect hole, Colour colour)
    {
        // The strips above and below take the full width, the side strips only the hole's height,
        // so no two overlap and a translucent colour is not laid on twice. A 100 by 100 sheet with
        // a 20 by 20 hole at (40, 40) gives 4000 + 4000 + 800 + 800 = 9600, the sheet less the
        // hole.
        mesh.AddArea(Rect.FromCorners(new Vector2(full.X, hole.Max.Y), full.Max), colour);
        mesh.AddArea(Rect.FromCorners(full.Min, new Vector2(full.Max.X, hole.Y)), colour);
        mesh.AddArea(Rect.FromCorners(new Vector2(full.X, hole.Y), new Vector2(hole.X, hole.Max.Y)), colour);
        mesh.AddArea(Rect.FromCorners(new Vector2(hole.Max.X, hole.Y), new Vector2(full.Max.X, hole.Max.Y)), colour);
    }

    public static void AddRing(this Mesh mesh, Vector2 centre, float from, float to, int segments, Colour inner, Colour outer)
    {
        var room = mesh.Add(null, segments);
        for (var i = 0; i < segments; i++)
        {
            var start = Direction(i);
            // The last segment ends at a full turn, which closes the ring.
            var end = Direction(i + 1);
            room[i * 4] = new Vertex { Position = centre + start * from, Colour = inner.Packed };
            room[i * 4 + 1] = new Vertex { Position = centre + start * to, Colour = outer.Packed };
            room[i * 4 + 2] = new Vertex { Position = centre + end * to, Colour = outer.Packed };
            room[i * 4 + 3] = new Vertex { Position = centre + end * from, Colour = inner.Packed };
        }

        Vector2 Direction(int segment)
        {
            var (sin, cos) = MathF.SinCos(segment * MathF.Tau / segments);
            return new Vector2(cos, sin);
        }
    }

    /// <summary>The upright rectangle around a box, in the units of another object.</summary>
    public static Rect AreaIn(this Box box, SceneObject space)
    {
        var area = box.Rect;
        // Two opposite corners would not do for a turned box: a square turned by 45 degrees has
        // one pair exactly above each other, which alone would give no width.
        var a = ToSpace(area.Min);
        var b = ToSpace(area.Max);
        var c = ToSpace(new Vector2(area.X, area.Max.Y));
        var d = ToSpace(new Vector2(area.Max.X, area.Y));
        return Rect.FromCorners(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));

        Vector2 ToSpace(Vector2 corner) => space.ToLocal(box.Object.ToWorldPoint(corner));
    }
}

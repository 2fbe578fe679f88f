/*
 * Fills an array of vertices with turned and shifted pictures, using no scene, to give a yardstick
 * for drawing. The constructor lays out the places once, and Fill writes the whole vertex array
 * anew at each call. CrowdBench uses Fill as the time to compare with, and PositionOf for the
 * places of its own objects.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>The measure for all drawing: a plain loop that fills a vertex buffer from an array, with every picture moving.</summary>
internal sealed class HandLoop
{
    // What the scene's objects know too.
    private struct Placed
    {
        public Sprite Sprite;
        public Vector2 Position;
        public float Turn;
        public float Scale;
        public Colour Colour;
    }

    private readonly Placed[] _placed;
    private readonly Vertex[] _vertices;

    public HandLoop(Sprite sprite, int count)
    {
        _placed = new Placed[count];
        _vertices = new Vertex[count * 4];
        // The fixed seed gives the same places in each run, so figures can be compared.
        var random = new Random(1);
        for (var i = 0; i < count; i++)
        {
            _placed[i] = new Placed { Sprite = sprite, Position = Anywhere(random), Scale = 1, Colour = Colour.White };
        }
    }

    /// <summary>A place on the board.</summary>
    public static Vector2 Anywhere(Random random) => new(random.NextSingle() * 18 - 9, random.NextSingle() * 36 - 18);

    /// <summary>A picture on a page of its own.</summary>
    public static Sprite MakeSprite() => new()
    {
        Name = "bench",
        Texture = new Texture("bench", Texture.PageSize, Texture.PageSize, new byte[Texture.PageSize * Texture.PageSize * 4]),
        Uv = new Vector4(0, 0, 0.1f, 0.1f),
        Size = new Vector2(40, 40),
    };

    /// <summary>
    /// The place as laid out: the sideways shift in Fill goes only into the vertices and is not
    /// stored.
    /// </summary>
    public Vector2 PositionOf(int index) => _placed[index].Position;

    public void Fill(float time)
    {
        for (var i = 0; i < _placed.Length; i++)
        {
            // By reference, so that the new turn is stored in the array and not in a copy.
            ref var placed = ref _placed[i];
            placed.Turn = time * 57 + i;
            var (sin, cos) = MathF.SinCos(placed.Turn * (MathF.PI / 180));
            var right = new Vector2(cos, sin) * placed.Scale;
            var up = new Vector2(-sin, cos) * placed.Scale;
            var area = placed.Sprite.Area;
            var uv = placed.Sprite.Uv;
            var colour = placed.Colour.Packed;
            // Here right and up still have the length of the scale. Only after the corner is found
            // are they stretched to the full edges of the picture, so these lines cannot trade
            // places.
            var corner = placed.Position + new Vector2(time, 0) + right * area.X + up * area.Y;
            right *= area.Width;
            up *= area.Height;
            var at = i * 4;
            // Four vertices for each picture, going round its edge: picture 2 owns 8 to 11.
            _vertices[at] = new Vertex { Position = corner, Uv = new Vector2(uv.X, uv.W), Colour = colour };
            _vertices[at + 1] = new Vertex { Position = corner + up, Uv = new Vector2(uv.X, uv.Y), Colour = colour };
            _vertices[at + 2] = new Vertex { Position = corner + right + up, Uv = new Vector2(uv.Z, uv.Y), Colour = colour };
            _vertices[at + 3] = new Vertex { Position = corner + right, Uv = new Vector2(uv.Z, uv.W), Colour = colour };
        }
    }
}

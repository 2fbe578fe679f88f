using System.Diagnostics;
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>
/// 20,000 sprites that all move, from their objects to the finished vertex buffer, against a plain loop that fills the same buffer
/// from an array.
/// </summary>
sealed class SpriteBench
{
    const int Count = 20_000;
    const int Rounds = 200;

    // What the scene's objects know too.
    struct Placed
    {
        public Sprite Sprite;
        public Vector2 Position;
        public float Turn;
        public float Scale;
        public Colour Colour;
    }

    readonly World _world = new(new ManualTime());
    readonly DrawList _list = new();
    readonly SceneObject[] _objects = new SceneObject[Count];
    readonly Placed[] _placed = new Placed[Count];
    readonly Vertex[] _byHand = new Vertex[Count * 4];
    readonly Sprite _sprite;
    readonly SceneView _view;

    public SpriteBench()
    {
        var pixels = new byte[Texture.PageSize * Texture.PageSize * 4];
        _sprite = new Sprite
        {
            Name = "bench",
            Texture = new Texture("bench", Texture.PageSize, Texture.PageSize, pixels),
            Uv = new Vector4(0, 0, 0.1f, 0.1f),
            Size = new Vector2(40, 40),
        };
        _view = new SceneObject("view", world: _world).Add<SceneView>();
        var random = new Random(1);
        for (var i = 0; i < Count; i++)
        {
            var position = new Vector2(random.NextSingle() * 18 - 9, random.NextSingle() * 36 - 18);
            _placed[i] = new Placed { Sprite = _sprite, Position = position, Scale = 1, Colour = Colour.White };
            _objects[i] = new SceneObject("sprite", world: _world);
            _objects[i].Add<SpriteRenderer>().Sprite = _sprite;
        }
    }

    /// <summary>Milliseconds for a frame by either way, the median of many, and the bytes that the scene allocated in all of them.</summary>
    public (double Scene, double ByHand, long Bytes) Measure()
    {
        var scene = new double[Rounds];
        var byHand = new double[Rounds];
        var before = 0L;
        // The first half warms up.
        for (var round = -Rounds; round < Rounds; round++)
        {
            if (round == 0)
            {
                before = GC.GetAllocatedBytesForCurrentThread();
            }
            var start = Stopwatch.GetTimestamp();
            FillByHand(round * 0.01f);
            var middle = Stopwatch.GetTimestamp();
            DrawScene(round * 0.01f);
            if (round >= 0)
            {
                byHand[round] = Stopwatch.GetElapsedTime(start, middle).TotalMilliseconds;
                scene[round] = Stopwatch.GetElapsedTime(middle).TotalMilliseconds;
            }
        }
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(scene);
        Array.Sort(byHand);
        return (scene[Rounds / 2], byHand[Rounds / 2], bytes);
    }

    void DrawScene(float time)
    {
        for (var i = 0; i < Count; i++)
        {
            _objects[i].Position = _placed[i].Position + new Vector2(time, 0);
            _objects[i].Rotation = time * 57 + i;
        }
        _list.Clear();
        _view.Draw(_list);
    }

    void FillByHand(float time)
    {
        for (var i = 0; i < Count; i++)
        {
            ref var placed = ref _placed[i];
            placed.Turn = time * 57 + i;
            var (sin, cos) = MathF.SinCos(placed.Turn * (MathF.PI / 180));
            var right = new Vector2(cos, sin) * placed.Scale;
            var up = new Vector2(-sin, cos) * placed.Scale;
            var area = placed.Sprite.Area;
            var uv = placed.Sprite.Uv;
            var colour = placed.Colour.Packed;
            var corner = placed.Position + new Vector2(time, 0) + right * area.X + up * area.Y;
            right *= area.Width;
            up *= area.Height;
            var at = i * 4;
            _byHand[at] = new Vertex { Position = corner, Uv = new Vector2(uv.X, uv.W), Colour = colour };
            _byHand[at + 1] = new Vertex { Position = corner + up, Uv = new Vector2(uv.X, uv.Y), Colour = colour };
            _byHand[at + 2] = new Vertex { Position = corner + right + up, Uv = new Vector2(uv.Z, uv.Y), Colour = colour };
            _byHand[at + 3] = new Vertex { Position = corner + right, Uv = new Vector2(uv.Z, uv.W), Colour = colour };
        }
    }
}

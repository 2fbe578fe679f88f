using System.Diagnostics;
using Engine;

namespace Bench;

/// <summary>20,000 sprites that all move, from their objects to the finished vertex buffer, against the loop by hand.</summary>
sealed class SpriteBench
{
    const int Count = 20_000;
    const int Rounds = 200;

    readonly World _world = new(new ManualTime());
    readonly DrawList _list = new();
    readonly SceneObject[] _objects = new SceneObject[Count];
    readonly HandLoop _loop;
    readonly SceneView _view;

    public SpriteBench()
    {
        var sprite = HandLoop.MakeSprite();
        _loop = new HandLoop(sprite, Count);
        _view = new SceneObject("view", world: _world).Add<SceneView>();
        for (var i = 0; i < Count; i++)
        {
            _objects[i] = new SceneObject("sprite", world: _world);
            _objects[i].Add<SpriteRenderer>().Sprite = sprite;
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
            _loop.Fill(round * 0.01f);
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
            _objects[i].Position = _loop.PositionOf(i) + new System.Numerics.Vector2(time, 0);
            _objects[i].Rotation = time * 57 + i;
        }
        _list.Clear();
        _view.Draw(_list);
    }
}

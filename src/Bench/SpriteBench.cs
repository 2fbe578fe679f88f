/*
 * Compares drawing 20,000 moving sprites through scene objects with a loop by hand over the same
 * number. Both use the same sprite, and DrawScene takes its positions from that loop. Rounds runs
 * the two in turn with the same time, and the first is judged by the second.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>20,000 sprites that all move, from their objects to the finished vertex buffer, against the loop by hand.</summary>
internal sealed class SpriteBench
{
    private const int Count = 20_000;

    private readonly World _world = new(new ManualTime());
    private readonly DrawList _list = new();
    private readonly SceneObject[] _objects = new SceneObject[Count];
    private readonly HandLoop _loop;
    private readonly SceneView _view;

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

    public IEnumerable<Measurement> Measure()
    {
        var (scene, byHand, bytes) = Rounds.Compare(DrawScene, _loop.Fill);
        // The limit is a ratio and scales with the machine: if the loop needs 0.5 ms, the scene
        // may take 1 ms.
        yield return new Measurement("20,000 moving sprites", scene, byHand * 2, "ms");
        yield return new Measurement("  allocated", bytes, 0, "bytes");
    }

    private void DrawScene(float time)
    {
        for (var i = 0; i < Count; i++)
        {
            _objects[i].Position = _loop.PositionOf(i) + new Vector2(time, 0);
            _objects[i].Rotation = time * 57 + i;
        }
        _list.Clear();
        _view.Draw(_list);
    }
}

using System.Numerics;
using Game;

namespace Desktop.Bots;

/// <summary>
/// Where monsters walk and fly, and how well each of these ways is guarded. Twice as strong a guard is worth the same on each way, so who
/// looks for the largest gain leaves none open.
/// </summary>
internal sealed class Lanes
{
    private const float FlyingPart = 0.1f;

    /// <summary>What the hero does to everybody who walks by.</summary>
    private const float HeroGuard = 160;

    /// <summary>He grows with the battle, too, and does at least this part of what is done.</summary>
    private const float HeroPart = 0.2f;

    // Points one cell apart. Those of a way lie together and end where the way says.
    private readonly List<Vector2> _points = [];
    private readonly List<Way> _ways = [];
    private float[] _added = [];
    private Guard[] _guards = [];

    private struct Way
    {
        public int End;
        public float Share;
        public float Guard;
    }

    /// <summary>Looks anew; a tower has come or gone.</summary>
    public void Refresh(int stage, IEnumerable<Guard> guards)
    {
        _points.Clear();
        _ways.Clear();
        var map = TileMapHelper.Instance;
        var starts = GameData.GetEnemyGroundSwapPoints(stage);
        var goal = map.GetEndPointWorldCenter();
        foreach (var start in starts)
        {
            var before = start;
            foreach (var corner in map.GetMovePath(start))
            {
                AddPoints(before, corner);
                before = corner;
            }
            EndWay((1 - FlyingPart) / starts.Length);
            AddPoints(start, goal);
            EndWay(FlyingPart / starts.Length);
        }
        _added = new float[_ways.Count];
        _guards = [.. guards];
        foreach (var guard in _guards)
        {
            Add(guard);
        }
        for (var i = 0; i < _added.Length; i++)
        {
            _ways[i] = _ways[i] with { Guard = HeroGuard + _added[i] };
        }
    }

    /// <summary>How much better the ways are guarded with one more, as a logarithm.</summary>
    public float Gain(Guard more) => Gain([more]);

    public float Gain(ReadOnlySpan<Guard> more)
    {
        Array.Clear(_added);
        foreach (var guard in more)
        {
            Add(guard);
        }
        var gain = 0f;
        for (var i = 0; i < _added.Length; i++)
        {
            gain += _ways[i].Share * MathF.Log(1 + _added[i] / _ways[i].Guard);
        }
        return gain;
    }

    /// <summary>The same for a hero who is stronger by a part.</summary>
    public float GainOfHero(float part)
    {
        var gain = 0f;
        foreach (var way in _ways)
        {
            gain += way.Share * MathF.Log(1 + part * Math.Max(HeroGuard / way.Guard, HeroPart));
        }
        return gain;
    }

    /// <summary>
    /// How well all guards and one more would guard a way on foot, as a logarithm. What is longer is guarded better, unless it leads around
    /// the guards.
    /// </summary>
    public float WorthOf(IEnumerable<Vector2> way, Guard more)
    {
        var guard = HeroGuard;
        foreach (var point in way)
        {
            guard += SeenAt(point, more);
            foreach (var other in _guards)
            {
                guard += SeenAt(point, other);
            }
        }
        return (1 - FlyingPart) * MathF.Log(guard);
    }

    private static float SeenAt(Vector2 point, in Guard guard) => Reach.Has(guard.Row, point - guard.Place) ? guard.Power : 0;

    private void Add(Guard guard)
    {
        var point = 0;
        for (var i = 0; i < _ways.Count; i++)
        {
            var seen = 0;
            for (; point < _ways[i].End; point++)
            {
                seen += Reach.Has(guard.Row, _points[point] - guard.Place) ? 1 : 0;
            }
            _added[i] += seen * guard.Power;
        }
    }

    private void AddPoints(Vector2 from, Vector2 to)
    {
        var steps = (int)MathF.Ceiling(Vector2.Distance(from, to));
        for (var i = 0; i < steps; i++)
        {
            _points.Add(Vector2.Lerp(from, to, i / (float)steps));
        }
    }

    private void EndWay(float share) => _ways.Add(new Way { End = _points.Count, Share = share });
}

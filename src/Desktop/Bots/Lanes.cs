using System.Numerics;
using Game;
using Tables;

namespace Desktop.Bots;

/// <summary>Where monsters walk and fly, as points one cell apart, and how well a place sees them.</summary>
internal sealed class Lanes
{
    // Monsters that are stopped early leave time for others; those who shoot at the Dewstone's door have one try.
    private const float FirstWeight = 1.5f;
    private const float LastWeight = 0.5f;

    private const float BoardLength = 24;

    /// <summary>Of each way in, so that a place is worth the same on boards with many.</summary>
    private const float FlyingPart = 0.25f;

    private readonly List<(Vector2 Place, float Weight)> _points = [];

    /// <summary>Cells from the way in to the Dewstone, for one on foot.</summary>
    public float Length { get; private set; }

    /// <summary>Follows the ways anew; a tower has come or gone.</summary>
    public void Refresh(int stage)
    {
        _points.Clear();
        Length = 0;
        var map = TileMapHelper.Instance;
        var ways = GameData.GetEnemyGroundSwapPoints(stage);
        var goal = map.GetEndPointWorldCenter();
        foreach (var start in ways)
        {
            var before = start;
            foreach (var corner in map.GetMovePath(start))
            {
                Length += Vector2.Distance(before, corner) / ways.Length;
                Add(before, corner, goal, 1f / ways.Length);
                before = corner;
            }
            Add(start, goal, goal, FlyingPart / ways.Length);
        }
    }

    /// <summary>Cells of a monster's way that a tower would reach from a place, on the average.</summary>
    public float SeenBy(CsvTower tower, Vector2 place)
    {
        var seen = 0f;
        foreach (var (point, weight) in _points)
        {
            seen += Reach.Has(tower, point - place) ? weight : 0;
        }
        return seen;
    }

    private void Add(Vector2 from, Vector2 to, Vector2 goal, float weight)
    {
        var steps = (int)MathF.Ceiling(Vector2.Distance(from, to));
        for (var i = 0; i < steps; i++)
        {
            var point = Vector2.Lerp(from, to, i / (float)steps);
            var part = Math.Min(1, Vector2.Distance(point, goal) / BoardLength);
            _points.Add((point, weight * float.Lerp(LastWeight, FirstWeight, part)));
        }
    }
}

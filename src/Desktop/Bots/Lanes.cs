using System.Numerics;
using Game;

namespace Desktop.Bots;

/// <summary>Where monsters walk and fly, as points one cell apart, and how well a place sees them.</summary>
internal sealed class Lanes
{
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
                Add(before, corner, 1f / ways.Length);
                before = corner;
            }
            Add(start, goal, FlyingPart / ways.Length);
        }
    }

    /// <summary>Cells that somebody walks within this reach, on the average.</summary>
    public float SeenFrom(Vector2 place, float reach)
    {
        var seen = 0f;
        foreach (var (point, weight) in _points)
        {
            seen += Vector2.DistanceSquared(point, place) <= reach * reach ? weight : 0;
        }
        return seen;
    }

    private void Add(Vector2 from, Vector2 to, float weight)
    {
        var steps = (int)MathF.Ceiling(Vector2.Distance(from, to));
        for (var i = 0; i < steps; i++)
        {
            _points.Add((Vector2.Lerp(from, to, i / (float)steps), weight));
        }
    }
}

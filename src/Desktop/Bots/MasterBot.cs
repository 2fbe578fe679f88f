using System.Numerics;
using Game;

namespace Desktop.Bots;

/// <summary>The fair player, who also builds so that monsters have to walk the long way round, and whose hero fights before he collects.</summary>
internal sealed class MasterBot(int seed) : FairBot(seed, WholeBoard)
{
    private const float WholeBoard = 25;

    private readonly WalkMap _ways = new();

    protected override float Detour(Vector2 centre, (int X, int Y) size)
    {
        var corner = TileMapHelper.Instance.WorldPositionToGridIndex(centre - new Vector2(size.X - 1, size.Y - 1) / 2);
        return Lanes.GainOfDetour(WayLength(corner, size) - WayLength(corner, default));
    }

    // Cells from the ways in to the Dewstone, on the average, if a tower stood there.
    private float WayLength((int X, int Y) corner, (int X, int Y) size)
    {
        var map = TileMapHelper.Instance;
        _ways.Measure(map.WorldPositionToGridIndex(map.GetEndPointWorldCenter()), corner, size);
        return GameData.GetEnemyGroundSwapPoints(GameData.Instance.CurGameStage).Select(map.WorldPositionToGridIndex)
            .Select(start => _ways.LengthFrom(start) ?? 0).DefaultIfEmpty().Average();
    }
}

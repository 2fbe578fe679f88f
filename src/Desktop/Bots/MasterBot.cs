using System.Numerics;
using Game;
using Tables;

namespace Desktop.Bots;

/// <summary>The fair player, who also builds so that monsters have to walk the long way round, past all his towers.</summary>
internal sealed class MasterBot(int seed) : FairBot(seed)
{
    private readonly WalkMap _ways = new();

    protected override void AddDetours(List<(float Gain, Vector2 Centre)> places, CsvTower row, float power)
    {
        (int X, int Y) size = ((int)row.Size.X, (int)row.Size.Y);
        var today = FindWays(default, default);
        for (var i = 0; i < places.Count; i++)
        {
            var (gain, centre) = places[i];
            Guard tower = new(row, centre, power);
            var corner = TileMapHelper.Instance.WorldPositionToGridIndex(centre - new Vector2(size.X - 1, size.Y - 1) / 2);
            places[i] = (gain + (WorthOf(FindWays(corner, size), tower) - WorthOf(today, tower)), centre);
        }
    }

    private float WorthOf(List<Vector2[]> ways, Guard tower) => ways.Select(way => Lanes.WorthOf(way, tower)).DefaultIfEmpty().Average();

    // Of those on foot, if a tower stood there.
    private List<Vector2[]> FindWays((int X, int Y) corner, (int X, int Y) size)
    {
        var map = TileMapHelper.Instance;
        _ways.Measure(map.WorldPositionToGridIndex(map.GetEndPointWorldCenter()), corner, size);
        return [.. GameData.GetEnemyGroundSwapPoints(GameData.Instance.CurGameStage).Select(start => _ways.From(map.WorldPositionToGridIndex(start)).ToArray())];
    }
}

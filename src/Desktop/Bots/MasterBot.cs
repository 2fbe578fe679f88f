using System.Numerics;
using Game;

namespace Desktop.Bots;

/// <summary>The fair player, who also builds so that monsters have to walk the long way round, past all his towers.</summary>
internal sealed class MasterBot(int seed) : FairBot(seed)
{
    private readonly WalkMap _ways = new();

    protected override float Detour(Guard tower, (int X, int Y) size)
    {
        var corner = TileMapHelper.Instance.WorldPositionToGridIndex(tower.Place - new Vector2(size.X - 1, size.Y - 1) / 2);
        return WorthOfWays(tower, corner, size) - WorthOfWays(tower, default, default);
    }

    // Of those on foot, if a tower stood there.
    private float WorthOfWays(Guard tower, (int X, int Y) corner, (int X, int Y) size)
    {
        var map = TileMapHelper.Instance;
        _ways.Measure(map.WorldPositionToGridIndex(map.GetEndPointWorldCenter()), corner, size);
        return GameData.GetEnemyGroundSwapPoints(GameData.Instance.CurGameStage).Select(map.WorldPositionToGridIndex)
            .Select(start => Lanes.WorthOf(_ways.From(start), tower)).DefaultIfEmpty().Average();
    }
}

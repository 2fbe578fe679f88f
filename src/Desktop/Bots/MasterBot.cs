using System.Numerics;
using Game;

namespace Desktop.Bots;

/// <summary>The fair player, who also builds so that monsters have to walk the long way round.</summary>
internal sealed class MasterBot(int seed) : FairBot(seed)
{
    private static readonly (int X, int Y)[] s_neighbours = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    private readonly Queue<(int X, int Y)> _open = [];
    private int[,] _distances = new int[0, 0];

    protected override float Detour(Vector2 centre, (int X, int Y) size, List<TowerBase> towers)
    {
        var map = TileMapHelper.Instance;
        var corner = map.WorldPositionToGridIndex(centre - new Vector2(size.X - 1, size.Y - 1) / 2);
        var longer = WayLength(corner, size) - WayLength(corner, default);
        // All towers shoot longer then, as often as they see the ways now.
        var shots = towers.Where(static tower => RowOf(tower).Attack > 0).Sum(tower => PowerOf(RowOf(tower)) * Lanes.SeenBy(RowOf(tower), tower.Object.WorldPosition));
        return longer * shots / Math.Max(1, Lanes.Length);
    }

    // Steps from the ways in to the Dewstone, on the average, if a tower stood there.
    private float WayLength((int X, int Y) corner, (int X, int Y) size)
    {
        var map = TileMapHelper.Instance;
        if (_distances.GetLength(0) != map.Width || _distances.GetLength(1) != map.Height)
        {
            _distances = new int[map.Width, map.Height];
        }
        Array.Clear(_distances);
        var goal = map.WorldPositionToGridIndex(map.GetEndPointWorldCenter());
        _distances[goal.X, goal.Y] = 1;
        _open.Enqueue(goal);
        while (_open.TryDequeue(out var cell))
        {
            foreach (var (x, y) in s_neighbours)
            {
                (int X, int Y) next = (cell.X + x, cell.Y + y);
                var isTower = next.X >= corner.X && next.X < corner.X + size.X && next.Y >= corner.Y && next.Y < corner.Y + size.Y;
                if (!isTower && map.GetTileGridStruct(next) is { IsValid: true } record && record.IsMove() && _distances[next.X, next.Y] == 0)
                {
                    _distances[next.X, next.Y] = _distances[cell.X, cell.Y] + 1;
                    _open.Enqueue(next);
                }
            }
        }
        var (sum, count) = (0, 0);
        foreach (var start in GameData.GetEnemyGroundSwapPoints(GameData.Instance.CurGameStage))
        {
            var (x, y) = map.WorldPositionToGridIndex(start);
            if (TileMapHelper.TryGet(_distances, x, y, out var distance) && distance > 0)
            {
                (sum, count) = (sum + distance, count + 1);
            }
        }
        return count == 0 ? 0 : sum / (float)count;
    }
}

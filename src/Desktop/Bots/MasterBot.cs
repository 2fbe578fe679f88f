using System.Numerics;
using Game;

namespace Desktop.Bots;

/// <summary>The fair player, who also builds so that monsters have to walk the long way round.</summary>
internal sealed class MasterBot(int seed) : FairBot(seed)
{
    private const float Diagonal = 1.41f;

    private static readonly (int X, int Y)[] s_neighbours = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly PriorityQueue<(int X, int Y), float> _open = new();
    private float[,] _distances = new float[0, 0];

    protected override float Detour(Vector2 centre, (int X, int Y) size)
    {
        var corner = TileMapHelper.Instance.WorldPositionToGridIndex(centre - new Vector2(size.X - 1, size.Y - 1) / 2);
        return Lanes.GainOfDetour(WayLength(corner, size) - WayLength(corner, default));
    }

    // Cells from the ways in to the Dewstone, on the average, if a tower stood there.
    private float WayLength((int X, int Y) corner, (int X, int Y) size)
    {
        var map = TileMapHelper.Instance;
        if (_distances.GetLength(0) != map.Width || _distances.GetLength(1) != map.Height)
        {
            _distances = new float[map.Width, map.Height];
        }
        foreach (ref var distance in System.Runtime.InteropServices.MemoryMarshal.CreateSpan(ref _distances[0, 0], _distances.Length))
        {
            distance = float.MaxValue;
        }
        bool IsFree((int X, int Y) cell) => !(cell.X >= corner.X && cell.X < corner.X + size.X && cell.Y >= corner.Y && cell.Y < corner.Y + size.Y)
            && map.GetTileGridStruct(cell) is { IsValid: true } record && record.IsMove();
        var goal = map.WorldPositionToGridIndex(map.GetEndPointWorldCenter());
        _distances[goal.X, goal.Y] = 0;
        _open.Enqueue(goal, 0);
        while (_open.TryDequeue(out var cell, out var length))
        {
            if (length > _distances[cell.X, cell.Y])
            {
                continue;
            }
            foreach (var (x, y) in s_neighbours)
            {
                (int X, int Y) next = (cell.X + x, cell.Y + y);
                var isDiagonal = x != 0 && y != 0;
                var way = length + (isDiagonal ? Diagonal : 1);
                if (TileMapHelper.TryGet(_distances, next.X, next.Y, out var known) && way < known && IsFree(next)
                    && (!isDiagonal || IsFree((cell.X + x, cell.Y)) && IsFree((cell.X, cell.Y + y))))
                {
                    _distances[next.X, next.Y] = way;
                    _open.Enqueue(next, way);
                }
            }
        }
        return GameData.GetEnemyGroundSwapPoints(GameData.Instance.CurGameStage).Select(map.WorldPositionToGridIndex)
            .Select(start => TileMapHelper.TryGet(_distances, start.X, start.Y, out var distance) && distance < float.MaxValue ? distance : 0)
            .DefaultIfEmpty().Average();
    }
}

using System.Numerics;
using System.Runtime.InteropServices;
using Game;

namespace Desktop.Bots;

/// <summary>How far it is on foot from each cell of the board to one of them.</summary>
internal sealed class WalkMap
{
    private const float Diagonal = 1.41f;

    private static readonly (int X, int Y)[] s_neighbours = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly PriorityQueue<(int X, int Y), float> _open = new();
    private float[,] _distances = new float[0, 0];

    /// <param name="corner">Of a tower that might stand there.</param>
    /// <param name="size">Nothing without such a tower.</param>
    public void Measure((int X, int Y) goal, (int X, int Y) corner = default, (int X, int Y) size = default)
    {
        var map = TileMapHelper.Instance;
        if (_distances.GetLength(0) != map.Width || _distances.GetLength(1) != map.Height)
        {
            _distances = new float[map.Width, map.Height];
        }
        MemoryMarshal.CreateSpan(ref _distances[0, 0], _distances.Length).Fill(float.MaxValue);
        bool IsFree((int X, int Y) cell) => !(cell.X >= corner.X && cell.X < corner.X + size.X && cell.Y >= corner.Y && cell.Y < corner.Y + size.Y)
            && map.GetTileGridStruct(cell) is { IsValid: true } record && record.IsMove();
        if (!TileMapHelper.TryGet(_distances, goal.X, goal.Y, out _))
        {
            return;
        }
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
    }

    /// <summary>In cells; null where no way leads to the goal.</summary>
    public float? LengthFrom((int X, int Y) cell) =>
        TileMapHelper.TryGet(_distances, cell.X, cell.Y, out var distance) && distance < float.MaxValue ? distance : null;

    /// <summary>The middles of all cells on the way to the goal; none where no way leads there.</summary>
    public IEnumerable<Vector2> From((int X, int Y) cell)
    {
        while (LengthFrom(cell) > 0)
        {
            yield return TileMapHelper.Instance.GridIndexToWorldCenter(cell);
            cell = CellAfter(cell);
        }
    }

    /// <summary>The middle of the next cell on the way to the goal, or this one's where none leads on.</summary>
    public Vector2 Next((int X, int Y) cell) => TileMapHelper.Instance.GridIndexToWorldCenter(CellAfter(cell));

    private (int X, int Y) CellAfter((int X, int Y) cell)
    {
        var (best, least) = (cell, LengthFrom(cell) ?? float.MaxValue);
        foreach (var (x, y) in s_neighbours)
        {
            // Nobody squeezes through between two corners.
            if (LengthFrom((cell.X + x, cell.Y + y)) is { } length && length < least
                && (x == 0 || y == 0 || LengthFrom((cell.X + x, cell.Y)) != null && LengthFrom((cell.X, cell.Y + y)) != null))
            {
                (best, least) = ((cell.X + x, cell.Y + y), length);
            }
        }
        return best;
    }
}

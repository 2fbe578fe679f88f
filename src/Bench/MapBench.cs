using System.Numerics;
using Desktop;
using Game;

namespace Bench;

/// <summary>
/// A tower comes or goes on the map with the longest way, full of towers, and all of 300 monsters on cells of their own ask for their new
/// paths at once.
/// </summary>
internal sealed class MapBench
{
    private const int Stage = 16;
    private const int Monsters = 300;
    private const int TowerId = 21;

    private readonly List<Vector2> _monsters = [];
    private TileMapHelper _map = null!;
    private int _towers;
    private int _points;
    private (int X, int Y) _free;

    public IEnumerable<Measurement> Measure()
    {
        using GameRun game = new();
        Fill(game);
        var (milliseconds, _) = Rounds.Measure(Change);
        yield return new Measurement("a tower more or less, and 300 new paths", milliseconds, 3, "ms");
        (milliseconds, var bytes) = Rounds.Measure(Ask);
        yield return new Measurement("300 known paths, a place to build, a way out", milliseconds, 0.05, "ms");
        yield return new Measurement("  allocated", bytes, 0, "bytes");
        if (_points < Monsters)
        {
            throw new InvalidOperationException("Nobody found a way: the figure would prove nothing.");
        }
    }

    private void Fill(GameRun game)
    {
        var isReady = false;
        CsvConfigManager.Instance.Load(null, () => isReady = true, static problem => throw new InvalidDataException(problem));
        game.WaitUntil(() => isReady, "the tables");
        _map = TileMapHelper.Instance;
        EventManager.addEvent<Vector2, int>(EventName.Tower_Build, (point, id) => _map.OnTowerBuild(id, point, ++_towers));
        _map.Init(Stage);
        isReady = false;
        _map.Reload(null, () => isReady = true);
        game.WaitUntil(() => isReady, "the map");
        // Pairs of towers with room for one between them.
        for (var y = 0; y < _map.Height; y += 3)
        {
            for (var x = 0; x < _map.Width; x += 3)
            {
                var corner = _map.GridIndexToWorldCenter((x, y));
                Vector2[] cells = [corner, corner + Vector2.UnitX, corner + Vector2.UnitY, corner + Vector2.One];
                if (cells.All(_map.IsBuild) && _map.IsRemainingAreaConnected(cells))
                {
                    _map.OnTowerBuild(TowerId, corner, ++_towers);
                }
            }
        }
        for (var i = 0; _monsters.Count < Monsters; i++)
        {
            var place = _map.GridIndexToWorldCenter((i % _map.Width, i / _map.Width % _map.Height));
            if (_map.GetTileGridStruct(place).IsMove())
            {
                _monsters.Add(place);
            }
        }
    }

    /// <summary>What happens in any frame in which the player drags a tower over the map and the hero looks for a way.</summary>
    private void Ask(float time)
    {
        Span<Vector2> cells = stackalloc Vector2[4];
        var place = _monsters[(int)(time * 60) % Monsters];
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i] = place + new Vector2(i % 2, i / 2);
        }
        _map.IsRemainingAreaConnected(cells);
        _map.CanReachEndPoint(place);
        _map.TryFindNearestReachableWorldPos(_map.GridIndexToWorldCenter((0, 0)), out _);
        AskForPaths();
    }

    private void Change(float time)
    {
        // The last tower that was built goes and comes.
        if (_map.GetTowerGridStructs(_towers) is { } cells)
        {
            _map.ClearTower(TowerId, _map.GridIndexToWorldCenter(cells[0].GridIdx), _towers, 1);
            _free = cells[0].GridIdx;
        }
        else
        {
            _map.OnTowerBuild(TowerId, _map.GridIndexToWorldCenter(_free), _towers);
        }
        AskForPaths();
    }

    private void AskForPaths()
    {
        _points = 0;
        foreach (var monster in _monsters)
        {
            _points += _map.GetMovePath(monster).Count;
        }
    }
}

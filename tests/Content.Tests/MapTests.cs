/*
 * Checks maps drawn as text: that a good one becomes a TileMap whose cells are found by place, and
 * that a bad one is refused with its line. A map has a head, which says where its lower left cell
 * is, which land it has and what each sign means, and then the drawing. The constructor writes the
 * tower table and the region object that the shared Head refers to.
 */
using System.Numerics;
using Engine;
using Game;

namespace Content.Tests;

public sealed class MapTests : IDisposable
{
    private const string Head = "# a trial\ncorner -2 -1\nland wood\n~ wall\n- ground\n. build\n* goal\no tower 1001\n\n";

    private readonly ContentTrial _trial = new();

    public MapTests()
    {
        _trial.Write("tables/CsvTower.csv", "ID\nint\n1001\n");
        _trial.Write("objects/RegionThings.xml", "<Object at='0 0'><Object name='wood 1001'/></Object>");
    }

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void A_drawn_map_knows_its_cells_by_place()
    {
        // The lowest line is row -1, as the corner says, so the tower "o" is at cell (-1, 0) and
        // the goal right below it at (-1, -1).
        _trial.Write("maps/map_trial.txt", $"{Head}~--~\n~o.~\n~*.~\n");
        Assert.Empty(_trial.Build());
        _ = new World(new ManualTime());
        var made = ((Template)_trial.Open().Open("GameMap")!.Find("map_trial")!).Make(null, active: true);
        made.Position = new Vector2(-3, 0);
        var map = made.Get<TileMap>()!;
        Assert.Equal(((-2, -1), 4, 3, "wood"), (map.Min, map.Width, map.Height, map.Land));
        // Relative to the map, which was moved by -3, the point is (-0.1, 0.9), and rounding down
        // gives cell (-1, 0). Its corner is at -1 - 3 = -4 in the world and its centre half a cell
        // further.
        var cell = map.WorldToCell(new Vector2(-3.1f, 0.9f));
        Assert.Equal(((-1, 0), new Vector2(-4, 0), new Vector2(-3.5f, 0.5f)), (cell, map.CellToWorld(cell), map.GetCellCenterWorld(cell)));
        Assert.Equal((GridType.InstantiatedObstacle, 1001), (map.GetTile(cell)!.GridType, map.GetTile(cell)!.value1));
        Assert.Equal(GridType.EndPoint, map.GetTile((-1, -1))!.GridType);
        // One cell left of the map and one above it: outside there is no tile.
        Assert.Null(map.GetTile((-3, 0)));
        Assert.Null(map.GetTile((0, 2)));
    }

    [Theory]
    [InlineData("~-~\n~.~~\n~*~", ":11: This line has 4 cells")]
    [InlineData("~-~\n~x~\n~*~", ":11: Nothing says what 'x' means")]
    [InlineData("~-~\n~.~\n~~~", ":10: A map has one goal, this one has 0")]
    [InlineData("-*-\n~*~\n~~~", ":10: A map has one goal, this one has 2")]
    [InlineData("~~~\n~*~\n~~~", ":10: Nobody can come in")]
    [InlineData("-~-\n.o.\n~*.", ":10: Who comes in at cell 1 of this line")]
    [InlineData("", ":10: A map has one goal, this one has 0")]
    public void A_map_that_nobody_could_play_is_refused(string drawing, string message)
    {
        _trial.Write("maps/map_trial.txt", Head + drawing);
        // Faults of a single line carry its own number, those of the whole map the first line of
        // the drawing. Other problems may be told besides.
        Assert.Contains(_trial.Build(), x => x.StartsWith($"maps/map_trial.txt{message}"));
    }

    [Theory]
    [InlineData("land desert", "RegionThings has nothing for 'desert'")]
    [InlineData("x tower 7", "CsvTower has no row 7")]
    [InlineData("x tower", "This is none of")]
    [InlineData("corner 1", "This is none of")]
    public void A_wrong_line_above_the_map_is_named(string line, string message)
    {
        _trial.Write("maps/map_trial.txt", $"{line}\n{Head}~-~\n~*~");
        Assert.Contains(_trial.Build(), x => x.StartsWith($"maps/map_trial.txt:1: {message}"));
    }
}

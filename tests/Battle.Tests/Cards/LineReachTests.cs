using Engine;
using Game;

namespace Battle.Tests;

/// <summary>The lines that show how far towers strike along their column and their row.</summary>
public sealed class LineReachTests
{
    private const string Lines = """
        <Object>
          <LineRanges column="#column" row="#row"/>
          <Object name="column"><Image/></Object>
          <Object name="row"><Image/></Object>
        </Object>
        """;

    private readonly SceneObject _lines;

    public LineReachTests()
    {
        var world = new Field(Field.Quiet).World;
        _lines = new TemplateReader(AssetPacks.Current, world).Read("Lines", Lines)!.Make(world.Find("Canvas"), active: true);
    }

    /// <param name="from">In cells from the middle of the tower, downwards or to the left; null for as far as to the other side.</param>
    [Theory]
    [InlineData(TowerType.SpikeWall, true, true, null)]
    [InlineData(TowerType.Flamethrowing, false, true, null)]
    [InlineData(TowerType.ElectrifiedWall, true, false, 1f)]
    [InlineData(TowerType.Cannon, false, false, null)]
    public void Lines_cover_what_a_tower_strikes_and_nothing_else(TowerType type, bool hasColumn, bool hasRow, float? from)
    {
        var tower = CsvConfigManager.GetConfig((int)type, 1)!;
        _lines.Get<LineRanges>()!.Show(LineReach.Of(tower, moreRange: 0), tower.Size);
        (float, float)? reach = (from ?? -tower.AttackRange, tower.AttackRange);
        Assert.Equal((hasColumn ? reach : null, hasRow ? reach : null), (Shown("column"), Shown("row")));
    }

    // Both are upright pictures; that of the row is turned.
    private (float, float)? Shown(string name)
    {
        var box = _lines.Find(name)!.Box!;
        var (middle, half, cell) = (box.Offset.X + box.Offset.Y, box.Size.Y / 2, GlobalData.Instance.GridSize);
        return box.Object.IsActive ? ((middle - half) / cell, (middle + half) / cell) : null;
    }
}

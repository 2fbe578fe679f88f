/*
 * Checks the lines and circles of a tower's reach against what the tower really strikes. Each test
 * makes a small template below the canvas, has its component show a tower's reach, and converts
 * the boxes of the pictures from canvas units to cells by dividing by the grid size. The lines are
 * compared with the tower's table row alone, while the circles are compared with a minute of real
 * fighting.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>What shows the player how far towers strike.</summary>
public sealed class ReachTests
{
    private const string Lines = """
        <Object>
          <LineRanges column="#column" row="#row"/>
          <Object name="column"><Image/></Object>
          <Object name="row"><Image/></Object>
        </Object>
        """;

    /// <summary>
    /// The component takes its pictures as a list; those it does not need for a tower stay inactive
    /// and are left out of the measuring.
    /// </summary>
    private const string Circles = """
        <Object>
          <RangeCircles><circles><Item>#a</Item><Item>#b</Item><Item>#c</Item><Item>#d</Item></circles></RangeCircles>
          <Object name="a"><Image/></Object><Object name="b"><Image/></Object><Object name="c"><Image/></Object><Object name="d"><Image/></Object>
        </Object>
        """;

    private readonly Field _field = new(Field.Quiet);

    private SceneObject Make(string template) =>
        new TemplateReader(AssetPacks.Current, _field.World).Read("Reach", template)!.Make(_field.World.Find("Canvas"), active: true);

    /// <param name="from">In cells from the middle of the tower, downwards or to the left; null for as far as to the other side.</param>
    [Theory]
    [InlineData(TowerType.SpikeWall, true, true, null)]
    [InlineData(TowerType.Flamethrowing, false, true, null)]
    [InlineData(TowerType.ElectrifiedWall, true, false, 1f)]
    [InlineData(TowerType.Cannon, false, false, null)]
    public void Lines_cover_what_a_tower_strikes_and_nothing_else(TowerType type, bool hasColumn, bool hasRow, float? from)
    {
        var tower = CsvConfigManager.GetConfig((int)type, 1)!;
        var lines = Make(Lines);
        // Fills and switches the two pictures, so it has to come before their boxes are read.
        lines.Get<LineRanges>()!.Show(LineReach.Of(tower, moreRange: 0), tower.Size);
        (float, float)? reach = (from ?? -tower.AttackRange, tower.AttackRange);
        Assert.Equal((hasColumn ? reach : null, hasRow ? reach : null), (Shown(lines, "column"), Shown(lines, "row")));
    }

    /// <summary>Those who strike wherever somebody stands; the others aim at who is in their circle.</summary>
    [Theory]
    [InlineData(TowerType.Radiant, 0, 0.45f)]
    [InlineData(TowerType.SnowMan, 0, 0.1f)]
    [InlineData(TowerType.SnowMan, 1, 0.1f)]
    public void Circles_touch_whom_a_tower_strikes_and_nobody_else(TowerType type, float moreRange, float jitter)
    {
        // Only this test needs a running battle, since towers are built and monsters summoned in
        // it.
        _field.Run.Begin(Field.Stage, seed: 1);
        var tower = Field.Build(type, 1, -0.5f, -0.5f);
        // Goes onto the tower before the circles are shown, as they are drawn from the unit's own
        // range; 0 adds nothing.
        tower.m_unit.AddBuff(new AttackRangeBonusBuff("", BuffTargetType.Tower, [moreRange]));
        var circles = Make(Circles);
        circles.Get<RangeCircles>()!.Show(type, tower.m_unit);
        List<MonsterBase> monsters = [];
        // One monster on each whole cell of an 11 by 11 square, 121 in all. They have no speed and
        // plenty of health, so each is still in its place after the minute.
        for (var x = -5; x <= 5; x++)
        {
            for (var y = -5; y <= 5; y++)
            {
                monsters.Add(Field.Put(11, x, y));
            }
        }
        _field.Run.Play(60);
        var size = monsters[0].Object.GetBelow<CircleCollider>()!.Radius;
        foreach (var monster in monsters)
        {
            var place = monster.Object.WorldPosition;
            var isStruck = monster.GetUnit().HealthRatio < 1;
            // How far outside the nearest circle it stands.
            var outside = circles.Children.Where(static circle => circle.IsActive).Min(circle =>
                Vector2.Distance(place, circle.Box!.Offset / GlobalData.Instance.GridSize) - circle.Box.Size.X / 2 / GlobalData.Instance.GridSize);
            // A body touches the circle when its middle is less than its own radius outside. The
            // jitter loosens both limits, so a monster within that narrow band may be struck or
            // spared.
            Assert.True(isStruck ? outside < size + jitter : outside > size - jitter, $"{place} is {outside} outside, struck: {isStruck}");
        }
    }

    // Both are upright pictures; that of the row is turned.
    private static (float, float)? Shown(SceneObject lines, string name)
    {
        var box = lines.Find(name)!.Box!;
        // A line is shifted along one axis only, so the sum of both offsets is its middle. One
        // that is 2 cells long with its middle at 2 reaches from 1 to 3.
        var (middle, half, cell) = (box.Offset.X + box.Offset.Y, box.Size.Y / 2, GlobalData.Instance.GridSize);
        // A hidden line counts as no reach at all, whatever size its box still has.
        return box.Object.IsActive ? ((middle - half) / cell, (middle + half) / cell) : null;
    }
}

/*
 * Checks the marks over towers, partly through their managers alone and partly through built
 * towers and events. The constructor sets up the branch Canvas/Marks with Rings and Arrows and
 * then begins the battle. Counts and previews are read as drawn quads through Shown, whereas rings
 * and arrows are scene objects, found by Visible and compared with a world point by AssertOver.
 * MarkSlots, which lends numbers, is tested on its own.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>What stands over towers: how many balls wait, what comes next and when, and whom a card could make stronger.</summary>
public sealed class TowerMarkTests
{
    private readonly Field _field = new(Field.Quiet);
    private readonly EffectTextRootCameraOffset _marks;

    public TowerMarkTests()
    {
        _marks = Sheet("Marks", _field.World.Find("Canvas")!).Add<EffectTextRootCameraOffset>();
        // Both sheets must hang below Marks under these names, as Visible looks them up by that
        // path.
        Sheet("Rings", _marks.Object).Add<CDProgressManager>();
        Sheet("Arrows", _marks.Object).Add<EffectTowerUpManager>();
        _field.Run.Begin(Field.Stage, seed: 1);
    }

    private static SceneObject Sheet(string name, SceneObject parent)
    {
        var sheet = new SceneObject(name, parent);
        sheet.Add<Box>().FillParent();
        return sheet;
    }

    private List<FieldPicture.Quad> Shown(string picture, AssetBundleName pack = AssetBundleName.Battle) =>
        new FieldPicture(_field.World).Of(picture, pack);

    private static List<SceneObject> Visible(string sheet) =>
        [.. World.Current.Find($"Canvas/Marks/{sheet}")!.Children.Where(static mark => mark.IsActive)];

    /// <summary>
    /// The point is turned into UI coordinates first and above is added afterwards, so above counts
    /// in UI units and not along the board.
    /// </summary>
    private static void AssertOver(Vector2 worldPoint, SceneObject mark, float above = 0) => Assert.InRange(
        Vector2.Distance(PositionTools.WorldPointToUiPoint(worldPoint) + new Vector2(0, above), mark.WorldPosition), 0, 0.01f);

    [Fact]
    public void A_count_pops_when_it_changes_and_goes_with_its_tower()
    {
        var counters = TowerSnookerBulletCountBatchManager.Instance;
        SceneObject tower = new("tower") { Position = new Vector2(2, 3) };
        var slot = counters.Acquire(tower, new Vector2(0, 1), 12);
        var (one, two) = (Shown("snooker_text_1")[0].Area, Shown("snooker_text_2")[0].Area);
        // Left edge of the first digit and right edge of the last, halved, give the middle of the
        // number. It must lie at the tower's x of 2, and its height at 3 plus the offset of 1.
        Assert.Equal(2, (one.X + two.X + two.Width) / 2, 0.01f);
        Assert.InRange(one.Centre.Y, 3.95f, 4.05f);

        counters.SetCount(slot, 11, playAnimation: true);
        _field.Run.Play(0.065);
        // The digits are 1.35 times as high after 0.065 seconds and back at their own height after
        // 0.135.
        Assert.Equal(one.Height * 1.35f, Shown("snooker_text_1")[0].Area.Height, 0.02f);
        _field.Run.Play(0.07);
        Assert.Equal(one.Height, Shown("snooker_text_1")[0].Area.Height, 0.001f);

        // The count is not released here. It vanishes because the object it is tied to is
        // inactive.
        tower.SetActive(false);
        Assert.Empty(Shown("snooker_text_1"));
        TowerSnookerBulletCountBatchManager.DestroyIfExists();
        // Releasing a slot after its manager has gone must do nothing, and above all not bring a
        // new manager to life, which Peek would show.
        TowerSnookerBulletCountBatchManager.ReleaseIfExists(slot);
        Assert.Null(TowerSnookerBulletCountBatchManager.Peek);
    }

    [Fact]
    public void A_tower_chooses_how_its_count_looks()
    {
        var counters = TowerSnookerBulletCountBatchManager.Instance;
        SceneObject one = new("one"), other = new("other") { Position = new Vector2(4, 0) };
        var slot = counters.Acquire(one, default, 3, scale: 2);
        var height = Height();
        counters.SetScale(slot, 1);
        Assert.Equal(height / 2, Height(), 0.001f);

        // Setting the animation alone leaves the size as it is. It starts with the next SetCount
        // that asks for it, even though the count was 3 before.
        counters.SetAnimation(slot, 3, 0.1f, 5);
        Assert.Equal(height / 2, Height(), 0.001f);
        counters.SetCount(slot, 3, playAnimation: true);
        _field.Run.Play(0.1);
        // The base is half of the first height by now, and three times that is 1.5 of it. The slow
        // way back, set with 5, keeps it near the peak.
        Assert.Equal(height * 1.5f, Height(), height * 0.1f);

        counters.SetAnchor(slot, other, default);
        Assert.Equal(4, Shown("snooker_text_3")[0].Area.Centre.X, 0.05f);
        counters.SetVisible(slot, false);
        Assert.Empty(Shown("snooker_text_3"));
        counters.SetVisible(slot, true);
        // A negative count is drawn as 0, not with a sign or as nothing.
        counters.SetCount(slot, -3, playAnimation: false);
        Assert.Single(Shown("snooker_text_0"));

        float Height() => Shown("snooker_text_3")[0].Area.Height;
    }

    [Fact]
    public void A_picture_of_a_tower_can_be_hidden_and_shown_again()
    {
        var previews = TowerPreviewBatchManager.Instance;
        var slot = previews.Acquire(new SceneObject("machine"), TowerType.Cannon);
        // Hiding must keep the slot usable, so the same one is shown, hidden and shown once more.
        foreach (var isVisible in new[] { true, false, true })
        {
            previews.SetVisible(slot, isVisible);
            Assert.Equal(isVisible ? 1 : 0, Shown("tower_21", AssetBundleName.Common).Count);
        }
    }

    [Fact]
    public void Many_counters_keep_their_numbers()
    {
        MarkSlots<int> slots = new();
        var lent = Enumerable.Range(0, 70).Select(_ => slots.Acquire()).ToArray();
        Assert.Equal(Enumerable.Range(0, 70), lent);
        slots.Release(40);
        slots.Release(7);
        // Releasing 7 twice must not put it up for lending twice. The lowest free number goes
        // first, so 7 comes before 40 although 40 was released earlier, and then the row goes on
        // with 70.
        slots.Release(7);
        Assert.False(slots.IsValid(7));
        Assert.Equal([7, 40, 70], [slots.Acquire(), slots.Acquire(), slots.Acquire()]);
    }

    [Fact]
    public void A_machine_shows_its_next_tower_and_the_seconds_until_then()
    {
        var machine = Field.Build(TowerType.Taku, 1, 0, 0);
        _field.Run.Play(0.5);
        // One of the player's five, in the middle of the globe.
        var next = Assert.Single(new[] { 21, 31, 11, 41, 51 }.SelectMany(tower => Shown($"tower_{tower}", AssetBundleName.Common)));
        Assert.Equal(machine.Object.WorldPosition.X, next.Area.Centre.X, 0.2f);

        var ring = Assert.Single(Visible("Rings"));
        AssertOver(machine.Object.WorldPosition - new Vector2(0, 0.5f), ring);
        // Half a second has passed and the label still reads 60, and after 30.5 seconds it reads
        // 30: a second that has begun counts as whole. The fill is then about 30.5 of 60, within
        // the tolerance of one half.
        Assert.Equal("60", ring.GetBelow<Label>()!.Text);
        _field.Run.Play(30);
        Assert.Equal("30", ring.GetBelow<Label>()!.Text);
        Assert.Equal(0.5f, ring.Find("fill")!.Get<Image>()!.Fill, 0.02f);

        // The tower is cleared by its place, and its ring must go with it.
        EventManager.sendEvent(EventName.Tower_Clear, machine.Object.WorldPosition);
        _field.Run.Play(1);
        Assert.Empty(Visible("Rings"));
        Assert.Empty(_field.Problems);
    }

    [Fact]
    public void Arrows_mark_towers_that_a_card_makes_stronger_and_move_with_the_board()
    {
        var tower = Field.Build(TowerType.Arrow, 1, -2, 0);
        Field.Build(TowerType.Arrow, 5, 2, 0);
        Field.Build(TowerType.Cannon, 1, 2, 4);
        _field.Run.Play(0.1);
        EventManager.sendEvent(EventName.Map_Set_Tower_Up_Visible, (int)TowerType.Arrow);
        // Of the three towers one gets an arrow. The second is of the same kind but built with 5
        // instead of 1, and the third is of another kind.
        var arrow = Assert.Single(Visible("Arrows"));
        AssertOver(tower.Object.WorldPosition, arrow, above: 1);

        PositionTools.MainCamera!.Object.Position += new Vector2(3, -2);
        // The marks catch up with the moved camera during a step, so one has to pass before their
        // place is compared.
        _field.Run.Step();
        AssertOver(tower.Object.WorldPosition, arrow, above: 1);
        // Zero stands for no kind and takes all arrows away.
        EventManager.sendEvent(EventName.Map_Set_Tower_Up_Visible, 0);
        Assert.Empty(Visible("Arrows"));
    }
}

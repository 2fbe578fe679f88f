/*
 * Checks where a held card would land and whether it may. Hold puts a card of two by two cells
 * over a point and returns its TowerPlace, Field.Build sets real towers in its way, and ItemAim
 * does the same job for items. Every test starts on a fresh, quiet field with a fixed seed.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>Where cards go that are held over the field, and what would become of them there.</summary>
public sealed class DropTests
{
    public DropTests() => new Field(Field.Quiet).Run.Begin(Field.Stage, seed: 1);

    private static TowerPlace Hold(float x, float y, TowerType type = TowerType.Cannon)
    {
        TowerPlace place = new(type, (2, 2));
        place.MoveTo(new Vector2(x, y));
        return place;
    }

    [Fact]
    public void A_tower_keeps_to_whole_cells_and_to_the_field()
    {
        var place = Hold(0.3f, 0.4f);
        // BuildPoint is the middle of the lower left cell, Centre the middle of all four, half a
        // cell further each way. So a tower built at (-0.5, -0.5) stands at (0, 0).
        Assert.Equal((DropResult.Build, new Vector2(-0.5f, -0.5f), Vector2.Zero), (place.Result, place.BuildPoint, place.Centre));
        Assert.Equal(DropResult.Occupied, Hold(-7, 0).Result);
        Assert.Equal(DropResult.Outside, Hold(0, -16).Result);

        // The type plus one is the tower of level 1; two of them make one stack.
        EventManager.sendEvent(EventName.Buff_AddTower, (int)TowerType.Cannon + 1);
        EventManager.sendEvent(EventName.Buff_AddTower, (int)TowerType.Cannon + 1);
        var card = (TowerCard)GameManager.Instance.Hand.Cards[0];
        // A refused card stays in the hand, while a played one takes just one off the stack.
        Assert.False(GameManager.Instance.Hand.TryPlay(card, new Vector2(-7, 0)));
        Assert.Equal(2, card.Count);
        Assert.True(GameManager.Instance.Hand.TryPlay(card, new Vector2(0.3f, 0.4f)));
        Assert.Equal(1, card.Count);
        Assert.Equal(Vector2.Zero, Assert.Single(TowerManager.Instance.GetAllTower()).Object.WorldPosition);
    }

    /// <summary>
    /// The tower stands at (0, 0) and a fifth of four cells is 0.8. At 1.6 the overlap is 0.4 * 2 =
    /// 0.8, at 1.64 only 0.72; diagonally 0.9 * 0.9 = 0.81 is enough and 0.85 * 0.85 = 0.72 is not.
    /// </summary>
    [Theory]
    [InlineData(1.6f, 0, true)]
    [InlineData(1.64f, 0, false)]
    [InlineData(1.1f, 1.1f, true)]
    [InlineData(1.15f, 1.15f, false)]
    public void Over_a_fifth_of_its_twin_a_card_jumps_onto_it(float x, float y, bool jumps)
    {
        var tower = Field.Build(TowerType.Cannon, 1, -0.5f, -0.5f);
        var place = Hold(x, y);
        Assert.Equal(jumps, place.Centre == tower.Object.WorldPosition);
        Assert.Equal(jumps, place.Result == DropResult.Upgrade);
    }

    [Fact]
    public void A_card_never_jumps_onto_other_kinds_the_highest_level_or_one_of_two_equals()
    {
        Field.Build(TowerType.Cannon, 1, -3.5f, 0.5f);
        Field.Build(TowerType.Cannon, 1, 0.5f, 0.5f);
        Field.Build(TowerType.Cannon, 5, 3.5f, 0.5f);
        Assert.Equal(DropResult.Occupied, Hold(-3, 1, TowerType.Arrow).Result);
        Assert.Equal(DropResult.Highest, Hold(4, 1).Result);
        // Half over the cannon at (-3, 1) and clear of the others, so there is one twin to jump
        // onto.
        Assert.Equal(DropResult.Upgrade, Hold(-2, 1).Result);
        // Two cells lie between them: both are covered by a quarter, none more than the other.
        Field.Build(TowerType.Cannon, 1, -1.5f, -4.5f);
        Field.Build(TowerType.Cannon, 1, 0.5f, -4.5f);
        // The towers cover x from -2 to 0 and from 0 to 2, the card from -1 to 1, so neither wins.
        Assert.Equal(DropResult.Occupied, Hold(0, -4).Result);
    }

    [Fact]
    public void Nobody_can_be_walled_in()
    {
        // Six cannons close the row from x = -7 to 5, each allowed because a gap remains on the
        // right.
        for (var x = -6.5f; x < 5; x += 2)
        {
            Assert.Equal(DropResult.Build, Hold(x + 0.5f, 0).Result);
            Field.Build(TowerType.Cannon, 1, x, -0.5f);
        }
        var place = Hold(6, 0, TowerType.Arrow);
        // The last gap, from 5 to 7, is free, but filling it would shut the row. All its cells are
        // then shown as not buildable; off the row the same card is welcome.
        Assert.Equal(DropResult.BlocksWay, place.Result);
        Assert.DoesNotContain(DropResult.Build, place.Cells.ToArray());
        Assert.Equal(DropResult.Build, Hold(6, 3, TowerType.Arrow).Result);
    }

    [Fact]
    public void Moving_a_card_over_the_field_allocates_nothing()
    {
        Field.Build(TowerType.Cannon, 1, -0.5f, -0.5f);
        TowerPlace place = new(TowerType.Cannon, (2, 2));
        ItemAim spade = new(ActiveItemID.Shovel);
        // A first round gets one-time allocations out of the way before the count starts.
        Move();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Move();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Move()
        {
            for (var x = -6f; x < 6; x += 0.25f)
            {
                place.MoveTo(new Vector2(x, 0));
                spade.MoveTo(new Vector2(x, 0));
            }
        }
    }

    [Fact]
    public void A_spade_jumps_onto_a_tower_near_by_and_a_goose_needs_a_free_cell()
    {
        var tower = Field.Build(TowerType.Cannon, 1, -0.5f, -0.5f);
        ItemAim spade = new(ActiveItemID.Shovel);
        spade.MoveTo(new Vector2(1, 0));
        Assert.Equal((tower, Vector2.Zero, true), (spade.Tower, spade.Point, spade.Accepts()));
        // Too far from the tower now: the spade lets go and its point is again just where it is
        // held.
        spade.MoveTo(new Vector2(1.3f, 0));
        Assert.Equal((null, new Vector2(1.3f, 0), false), (spade.Tower, spade.Point, spade.Accepts()));

        ItemAim goose = new(ActiveItemID.Thugs);
        goose.MoveTo(new Vector2(0.2f, 0.2f));
        // The goose takes the single cell around (0.5, 0.5), which the cannon covers.
        Assert.False(goose.Accepts());
        goose.MoveTo(new Vector2(3.2f, 0.2f));
        Assert.Equal((new Vector2(3.5f, 0.5f), true), (goose.Point, goose.Accepts()));
    }

    [Fact]
    public void What_needs_something_to_harm_or_to_bring_back_waits_until_there_is_one()
    {
        Assert.False(new ItemAim(ActiveItemID.DestroyTowerDebuffCard).Accepts());
        Assert.False(new ItemAim(ActiveItemID.ResurrectionEliteDebuffCard).Accepts());
        Assert.False(new ItemAim(ActiveItemID.AddTower).Accepts());
        // A bomb needs no target, so even the empty field accepts it.
        Assert.True(new ItemAim(ActiveItemID.Bomb).Accepts());
        Field.Build(TowerType.Cannon, 1, -0.5f, -0.5f);
        Assert.True(new ItemAim(ActiveItemID.DestroyTowerDebuffCard).Accepts());
    }
}

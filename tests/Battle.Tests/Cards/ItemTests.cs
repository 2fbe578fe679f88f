/*
 * Plays item cards by sending their events to a running battle, then lets time pass and reads what
 * they did to monsters, towers, the hero and the cells of the board. The test class is made anew
 * for each case, so the field and the battle begun in the constructor are shared by no two tests.
 * Objects that a card creates are found below the ActiveItemManager, and the log's problems are
 * gathered by the field.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>What happens on the field when an item card is played.</summary>
public sealed class ItemTests
{
    private readonly Field _field = new(Field.Quiet);

    public ItemTests()
    {
        Field.GiveWeapon();
        _field.Run.Begin(Field.Stage, seed: 1);
    }

    private static UnitAttributes Hero => RoleManager.Instance.m_unit!;

    private static List<SceneObject> Made => [.. ActiveItemManager.Instance.Object.Children];

    private static double Taken(MonsterBase monster) => monster.GetUnit().TotalDamageTaken.ToDoubleClamped();

    /// <summary>
    /// One blow of a million with no attacker, taken through the hero's ordinary damage path.
    /// </summary>
    private static void BeatHero() => RoleManager.Instance.RoleObject!.Get<RoleBase>()!.TakeDamage(
        null, new DamageStruct(1_000_000, false, UnitType.Enemy, AbnormalState.None, Vector2.Zero));

    /// <summary>
    /// The count is cut down to whole strikes and one strike is the least: 3.7 gives 3 and 0.3
    /// gives 1. With a chance of -1 the count of 5 is not used and a single strike remains.
    /// </summary>
    [Theory]
    [InlineData(150, 3.7f, 3)]
    [InlineData(0.9999f, 2, 2)]
    [InlineData(-1, 5, 1)]
    [InlineData(1, 0.3f, 1)]
    public void Meteors_hit_everybody_around_with_many_times_the_heros_attack_and_stun(float chance, float count, int strikes)
    {
        // A critical hit would spoil the exact damage expected below.
        Hero.GetBaseStats().CritRate = 0;
        // The target is (0, 8), so one monster stands two cells from it and the other six.
        var (near, far) = (Field.Put(11, 2, 8), Field.Put(11, 6, 8));
        EventManager.sendEvent(EventName.Game_Active_FireBall_Used2, new Vector2(0, 8), 500f, 2f, chance, count);
        _field.Run.Play(0.3);
        // Nothing has landed after 0.3 seconds; after 0.9 all strikes have.
        Assert.Equal(0, Taken(near));
        _field.Run.Play(0.6);
        // 500 percent is five times the attack, rounded down for each strike and not for the sum:
        // an attack of 10.5 gives 52 a strike and 156 for three, not 157.
        Assert.Equal(strikes * Math.Floor(Hero.Attack.ToDoubleClamped() * 5), Taken(near), 0.01);
        Assert.Equal(0, Taken(far));
        Assert.True(near.GetUnit().GetDebuffController().IsInState(AbnormalState.Stun));
        _field.Run.Play(1);
        Assert.Empty(Made);
        Assert.Empty(_field.Problems);
    }

    [Fact]
    public void Bombs_fall_without_the_hero_and_his_own_meteors_only_with_him()
    {
        var monster = Field.Put(11, 0, 2);
        var fallen = 0;
        EventManager.addEvent(EventName.Game_Triggered_Meteor_Complete, () => fallen++);
        EventManager.sendEvent(EventName.Game_Triggered_Meteor, BuffTargetType.Role, 2f, 1f);
        EventManager.sendEvent(EventName.Game_Triggered_Meteor, BuffTargetType.Role, 2f, 10f);
        // Two meteors were asked for, yet one completion is heard, and it comes while the event is
        // being sent, before any step has run.
        Assert.Equal(1, fallen);
        BeatHero();
        EventManager.sendEvent(EventName.Game_Triggered_Meteor, BuffTargetType.Role, 2f, 10f);
        Assert.Equal(1, fallen);
        // Lets the meteor already called do its damage first, so that the rise measured below
        // comes from the bomb.
        _field.Run.Play(2);
        var before = Taken(monster);
        EventManager.sendEvent(EventName.Game_Active_Bomb_Used, new Vector2(0, 2), 10f);
        _field.Run.Play(2);
        Assert.True(Taken(monster) > before);
    }

    [Fact]
    public void A_goose_shoots_from_a_cell_that_it_gives_back()
    {
        // Puts the hero about 19 cells from the monster, so that the damage it takes can be laid
        // to the goose.
        RoleManager.Instance.RoleObject!.WorldPosition = new Vector2(-6, -12);
        var place = new Vector2(0.5f, 4.5f);
        var monster = Field.Put(11, 1, 6);
        // The card is dropped off the middle of the cell, at (0.8, 4.2), and the goose still
        // stands at (0.5, 4.5).
        EventManager.sendEvent(EventName.Game_Active_Thugs_Used2, place + new Vector2(0.3f, -0.3f), 3f, 200f);
        Assert.Equal(place, Assert.Single(Made).WorldPosition);
        Assert.False(TileMapHelper.Instance.IsBuild(place));
        // Nobody can stand on it, not even another goose.
        EventManager.sendEvent(EventName.Game_Active_Thugs_Used, place, 3f, 100f);
        Assert.Single(Made);
        // The goose was given 3 seconds: it is still there after 2.9 and gone after 3.1, when its
        // cell can be built on again.
        _field.Run.Play(2.9);
        Assert.True(Taken(monster) > 0);
        Assert.Single(Made);
        _field.Run.Play(0.2);
        Assert.Empty(Made);
        Assert.True(TileMapHelper.Instance.IsBuild(place));
        Assert.Empty(_field.Problems);
    }

    [Fact]
    public void The_boss_of_the_geese_makes_towers_stronger_as_long_as_he_stays()
    {
        var (near, far) = (Field.Build(TowerType.Arrow, 1, -2, 4), Field.Build(TowerType.Arrow, 1, -6, -4));
        var heros = More(Hero);
        EventManager.sendEvent(EventName.Game_Active_Thugs_Used3, new Vector2(0.5f, 4.5f), 5f, 150f, 20f, 10f);
        // Built after the boss has come, to show that newcomers within his reach are strengthened
        // too.
        var late = Field.Build(TowerType.Arrow, 1, 2, 4);
        Assert.Equal([0.2, 0, 0.2], Towers());

        // The hero is credited with what a goose has shot at.
        var prey = Field.Put(11, 1, 6);
        _field.Run.Play(1.5);
        // Takes exactly the health that is left, so the prey dies by the hero's hand. The death
        // adds 10 percent to the hero and to each of the three towers, near or far: 0.2 becomes
        // 0.3 and 0 becomes 0.1.
        prey.TakeDamage(Hero, new DamageStruct(prey.GetUnit().CurHealthBig, false, UnitType.Hero, AbnormalState.None, Vector2.Zero));
        Assert.Equal([0.3, 0.1, 0.3], Towers());
        Assert.Equal(0.1, More(Hero) - heros, 0.001);

        // With the 1.5 seconds above this makes 5.5, past the boss's 5, and both kinds of bonus
        // must be gone.
        _field.Run.Play(4);
        Assert.Equal([0, 0, 0], Towers());
        Assert.Equal(heros, More(Hero));

        double[] Towers() => [.. new[] { near, far, late }.Select(static tower => More(tower.m_unit))];

        // Rounded because the lists are compared exactly, and a sum such as 0.2 + 0.1 is not quite
        // 0.3 in binary.
        static double More(UnitAttributes unit) => Math.Round(unit.GetBuffController().GetAttackModifiers(), 3);
    }

    /// <summary>
    /// The count is rounded to the nearest whole number, halves to the even one: 2.5 takes two of
    /// the four towers, 3.5 takes all four and 0.4 none. A negative count takes none either.
    /// </summary>
    [Theory]
    [InlineData(0.4f, 4)]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 0)]
    [InlineData(-1, 4)]
    public void Big_bites_take_whole_towers(float count, int left)
    {
        for (var i = 0; i < 4; i++)
        {
            Field.Build(TowerType.Arrow, 1, -6 + 3 * i, 2);
        }
        EventManager.sendEvent(EventName.Game_Active_DestroyTowerDebuffCard_Used, count);
        _field.Run.Play(2);
        Assert.Equal(left, TowerManager.Instance.GetTowers(TowerType.Arrow).Count);
    }

    [Fact]
    public void Orders_of_the_other_side_have_their_price()
    {
        var monster = Field.Put(11, 0, 8);
        var speed = monster.GetUnit().GetDebuffController().GetMoveSpeed();
        EventManager.sendEvent(EventName.Game_Active_MonsterSpeedDebuffCard_Used, 20f);
        EventManager.sendEvent(EventName.Game_Active_ThornsDebuffCard_Used, 5f, 5f);
        Assert.NotNull(GameManager.Instance.GetPassiveBuffController()!.FindBuff<ThornsDebuffCardBuff>());

        // Nothing to copy but itself, then something.
        List<int> granted = [];
        EventManager.addEvent<int>(EventName.Game_Debuff_Card_Granted, granted.Add);
        EventManager.sendEvent(EventName.Game_Active_CopyCurseDebuffCard_Used);
        // The two cards used above were never announced as granted, so there is nothing to copy
        // yet.
        Assert.Empty(granted);
        EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, (int)ActiveItemID.ThornsDebuffCard);
        EventManager.sendEvent(EventName.Game_Active_CopyCurseDebuffCard_Used);
        // The listener hears the grant sent by the test itself and then the copy, hence the same
        // number twice.
        Assert.Equal([50006, 50006], granted);
    }
}

/*
 * Plays the shield boosts of two pill towers on a BuffBoard and reads the effect on the hero. The
 * constructor builds both towers and strips their own row buffs, so that only what a test hands
 * out through Give counts. Tests then let time run, or put up a shield of a known amount with
 * Shield and attack or hurt the hero directly. As both towers carry the same rows, the expected
 * numbers also show that such a boost isn't doubled.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>The shield that pill towers give the hero, and what their boosts make of it.</summary>
public sealed class PillShieldTests
{
    /// <summary>
    /// Each of these rows is given to a tower by one of the tests below.
    /// </summary>
    public static readonly int[] Rows = [10320, 10321, 10322, 10323, 10324, 10325, 10326];

    /// <summary>
    /// Made before the constructor body runs, which builds the towers.
    /// </summary>
    private readonly BuffBoard m_board = new();
    private readonly TowerBase m_first;
    private readonly TowerBase m_second;

    public PillShieldTests()
    {
        m_first = Build(1, -6);
        m_second = Build(5, -2);
    }

    private static UnitAttributes Hero => BuffBoard.HeroUnit;

    /// <summary>On its way from the tower to the hero.</summary>
    private Vector2? Bubble() => m_first.Object.GetBelow<FlyingGift>()!.Object is { IsActive: true } bubble ? bubble.WorldPosition : null;

    [Fact]
    public void All_pill_towers_give_their_shields_at_once_and_a_boost_counts_once_for_all()
    {
        Give(10325, 5, 10, 3);
        Give(10321, 2);
        Give(10326, 2, 3);
        // Only the second tower gets this one, yet both shields rise from 10 to 15 percent of the
        // hero's health.
        m_second.m_unit.AddBuff(BuffManager.CsvIdToBuff(10322, [5])!);
        // Stops just short of the five seconds between shields; the next step crosses them.
        m_board.Run.Play(4.9);
        Assert.Empty(Hero.Shields);
        Assert.Null(Bubble());
        m_board.Run.Play(0.2);
        Assert.Equal([0.15, 0.15], Hero.Shields.Select(static shield => Math.Round(BigNumber.GetRatio01(shield.InitialAmount, Hero.MaxHealthBig), 3)));
        m_board.Run.Play(0.9);
        Assert.InRange(Vector2.Distance(RoleManager.Instance.RoleObject!.WorldPosition, Bubble()!.Value), 0, 3);
        // Three seconds, two more, and two for each of the levels that count.
        Assert.All(Hero.Shields, static shield => Assert.Equal(3 + 2 + 2 * 2, shield.Duration));
        // Now at 11 seconds, a second round has been due at 10 while the first shields last until
        // 14. There are still two and not four.
        m_board.Run.Play(5);
        Assert.Equal(2, Hero.Shields.Count);
    }

    [Fact]
    public void Attacks_under_a_shield_make_the_hero_faster_and_what_he_has_won_waits_for_the_next_shield()
    {
        Give(10320, 3, 2, 4, 5);
        m_board.Run.Play(0.1);
        var slow = Hero.AttackSpeed;
        // Attacks without a shield earn nothing: with these nine counted, the eight below would
        // already reach the most, five steps.
        Attack(9);
        Assert.Equal(1, Hero.AttackSpeed / slow);
        Shield(100);
        Attack(8);
        Assert.Equal(1 + 4 * 0.04, Hero.AttackSpeed / slow, 0.001);
        // Twelve attacks at two a step would make six steps, but five is the most.
        Attack(4);
        Assert.Equal(1 + 5 * 0.04, Hero.AttackSpeed / slow, 0.001);
        Hero.ClearShields();
        Assert.Equal(1, Hero.AttackSpeed / slow);
        Shield(1);
        Assert.Equal(1 + 5 * 0.04, Hero.AttackSpeed / slow, 0.001);

        static void Attack(int times)
        {
            for (; times > 0; times--)
            {
                Hero.OnAttack(Hero);
            }
        }
    }

    [Fact]
    public void A_shield_above_the_limit_makes_critical_hits_likelier_and_harder()
    {
        Give(10323, 100, 15, 50);
        m_board.Run.Play(0.1);
        var (rate, damage) = (Hero.CritRate, Hero.CritDamage);
        Shield(100);
        Assert.Equal((rate, damage), (Hero.CritRate, Hero.CritDamage));
        // Replaces the shield of 100, which only met the limit; one more point passes it.
        Shield(101);
        Assert.Equal(0.15, Hero.CritRate - rate, 0.001);
        Assert.Equal(0.5, Hero.CritDamage - damage, 0.001);
    }

    [Fact]
    public void A_shield_that_runs_low_fills_itself_bursts_over_those_around_and_then_rests()
    {
        Give(10324, 50, 3, 200, 8);
        m_board.Run.Play(0.1);
        var monster = m_board.Near(Hero);
        var shield = Shield(100);
        Hurt(40);
        Assert.Equal((60, 0), (Left(), Burst()));
        // Leaves 40, under the 50 percent limit: the same shield is refilled to 100 and bursts for
        // 200 percent of the hero's attack.
        Hurt(20);
        Assert.Equal((100, 2), (Left(), Burst()));
        Hurt(70);
        Assert.Equal((30, 2), (Left(), Burst()));
        // Outlasts the rest of 8 seconds, in which the drop to 30 had no effect. The shield
        // refills only at the next blow, hence 500 - 30 below.
        m_board.Run.Play(8.1);
        Hurt(500);
        Assert.Equal((100, 4), (Left(), Burst()));
        // The blow goes on through what it has broken.
        Assert.Equal(500 - 30, (Hero.MaxHealthBig - Hero.CurHealthBig).ToDoubleClamped(), 0.01);

        double Left() => shield.CurrentAmount.ToDoubleClamped();

        // In multiples of the hero's attack and summed since the start, so a second burst reads 4
        // and not 2.
        double Burst() => Math.Round(monster.GetUnit().TotalDamageTaken.ToDoubleClamped() / Hero.Attack.ToDoubleClamped(), 1);

        static void Hurt(int amount) => BuffBoard.Hero.Get<RoleBase>()!.TakeDamage(
            null, new DamageStruct(amount, false, UnitType.Enemy, AbnormalState.None, System.Numerics.Vector2.Zero));
    }

    // Without what its row gives it.
    private static TowerBase Build(int level, float x)
    {
        var tower = Field.Build(TowerType.Pill, level, x, 3);
        tower.GetBuffController().RemoveBuffs(static buff => buff.CsvID != 0);
        return tower;
    }

    /// <summary>
    /// The source is the same tower each time, so a new shield takes the place of the last. With
    /// duration 0 it outlasts the 8.1 seconds played above.
    /// </summary>
    private UnitShield Shield(int amount) =>
        Hero.AddShield(m_first.m_unit, BigNumber.FromDouble(amount), 0, replaceExistingFromSameSource: true)!;

    private void Give(int id, params float[] values)
    {
        m_first.m_unit.AddBuff(BuffManager.CsvIdToBuff(id, values)!);
        m_second.m_unit.AddBuff(BuffManager.CsvIdToBuff(id, values)!);
    }
}

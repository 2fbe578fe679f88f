/*
 * Fires single shots in a small battle and reads from the monsters' lost health how they flew,
 * whom they hit and when they were over. xUnit makes a new instance for each test, so the field,
 * its table of shots and the begun run are fresh every time. A test puts monsters down, shoots
 * through Fire or BulletManager, plays some seconds and compares Lost with the tower's attack of
 * 100.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class ShotTests
{
    private const int Arrow = 1;
    private const int Blast = 2;
    private const int Piercing = 3;
    private const int Bursting = 4;
    private const int Far = 5;

    /// <summary>
    /// A speed of 12 carries a shot 2.4 cells in 0.2 seconds. Blast has no speed and strikes within
    /// its range of 1; Far has a limit of 4 on its flight.
    /// </summary>
    private readonly Field m_field = new([.. Field.Waves("1 600 1 1 11 1 1 20 0"), ("CsvBullet",
        "ID,MoveSpeed,AttackRange,ProjectileRange,PrefabName,AttackShape,DamageDistribution\nint,float,float,float,string,string,string\n"
        + $"{Arrow},12,0,0,Shot_1030,,\n{Blast},0,1,0,Shot_1020,Area,UniformAOE\n{Piercing},12,0,0,Shot_1030,pierce,DirectOnly\n"
        + $"{Bursting},12,1,0,Shot_26,Area,uniformAOE\n{Far},12,0,4,Shot_1030,Single,DirectOnly")]);

    private readonly UnitAttributes m_tower = TestUnit.Tower(attack: 100);

    public ShotTests() => m_field.Run.Begin(Field.Stage, seed: 1);

    [Fact]
    public void A_shot_follows_its_monster_hits_it_once_and_comes_back_to_its_pool()
    {
        var target = Field.Put(11, 0, 6);
        Fire(Arrow, target);
        m_field.Run.Play(0.2);
        // The shot is about 2.4 cells up by now, and some 5.4 from the new place. The 0.6 seconds
        // below are enough for 7.2, but it hits only if it turns after the monster.
        target.Object.WorldPosition = new Vector2(4, 6);
        Assert.Equal(0, Lost(target));
        m_field.Run.Play(0.6);
        Assert.Equal(100, Lost(target));

        m_field.Run.Play(0.5);
        var copies = BulletManager.Instance.Object.Children;
        Assert.Equal(5, copies.Count);
        Assert.DoesNotContain(copies, static copy => copy.ActiveSelf);
        Assert.Empty(m_field.Problems);
    }

    [Fact]
    public void Whoever_keeps_a_shot_hears_once_that_it_is_over()
    {
        var ends = 0;
        var target = Field.Put(11, 0, 3);
        var kept = BulletManager.Instance.ProductedBullet(Vector2.Zero, Arrow, m_tower)!;
        // Both callbacks have to be kept, so one shot that ends makes two ends.
        kept.SetObjectReuseAction(() => ends++);
        kept.SetObjectReuseAction(() => ends++);
        m_field.Run.Play(0.2);
        Assert.Equal(0, ends);
        kept.SetTarget(target.Object, default);
        m_field.Run.Play(1);
        Assert.Equal(2, ends);

        // The same copy, in other hands.
        Assert.Same(kept, BulletManager.Instance.ProductedBullet(Vector2.Zero, Arrow, m_tower));
        // The callbacks went with the first use. Were they still there, this would make four.
        kept.Reset();
        Assert.Equal(2, ends);
    }

    [Fact]
    public void A_monster_that_came_back_from_its_pool_is_another_one()
    {
        var target = Field.Put(11, 0, 9);
        Fire(Arrow, target);
        m_field.Run.Play(0.1);
        // Off and on again gives the same object a new life, and the shot under way was meant for
        // the old one.
        target.Object.SetActive(false);
        target.Object.SetActive(true);
        var hp = HpProgressManager.Instance.CreateHpPrefab();
        target.Init(new Vector2(3, 9), hp, DebuffViewManager.Instance.CreatePrefab(), target.GetUnit(), EnemyType.Normal, false, 0);
        m_field.Run.Play(1.5);
        Assert.Equal(0, Lost(target));
    }

    /// <summary>
    /// A monster is touched 0.45 before its middle. Far flies 4, enough for one at 3.5, but the
    /// edge of one at 4.5 begins at 4.05.
    /// </summary>
    [Theory]
    [InlineData(Arrow, 5, 100)]
    [InlineData(Far, 3.5f, 100)]
    [InlineData(Far, 4.5f, 0)]
    public void A_shot_reaches_as_far_as_its_row_says(int shot, float distance, double lost)
    {
        var target = Field.Put(11, 0, distance);
        Fire(shot, target);
        m_field.Run.Play(1);
        Assert.Equal(lost, Lost(target));
    }

    /// <summary>Monsters stand in a row, 1.2 cells apart, and touch what comes within 0.45 of them.</summary>
    [Theory]
    [InlineData(Arrow, 0, 0, 100, 0, 0)]
    [InlineData(Arrow, 1.5f, 0.5f, 100, 50, 0)]
    [InlineData(Arrow, 2, 0.5f, 100, 50, 50)]
    [InlineData(Arrow, 2, 0, 100, 0, 0)]
    [InlineData(Blast, 2, 0.5f, 100, 100, 0)]
    [InlineData(Bursting, 2, 0.5f, 100, 100, 0)]
    public void A_hit_reaches_others_by_splash_or_by_its_own_area(int shot, float range, float part, double first, double second, double third)
    {
        m_tower.m_bonusStats.AttackSplashRange = range;
        m_tower.m_bonusStats.AttackSplashDamage = part;
        // Reach is measured to a monster's edge: the third stands 2.4 away and its edge 1.95, so a
        // splash of 2 gets there and 1.5 does not. A shot with its own area adds no splash: the
        // second loses 100, not 150.
        var row = new[] { Field.Put(11, 0, 4), Field.Put(11, 1.2f, 4), Field.Put(11, 2.4f, 4) };
        Fire(shot, row[0]);
        m_field.Run.Play(1);
        Assert.Equal([first, second, third], row.Select(Lost));
    }

    [Fact]
    public void A_blast_strikes_its_place_though_the_target_is_gone()
    {
        var (target, other) = (Field.Put(11, 0, 4), Field.Put(11, 0.8f, 4));
        Fire(Blast, target);
        // Gone before the first frame, so there is only the place given to OpenFire left to
        // strike.
        target.Object.SetActive(false);
        m_field.Run.Play(0.1);
        Assert.Equal(100, Lost(other));
        m_field.Run.Play(1);
        Assert.Equal(100, Lost(other));
    }

    [Fact]
    public void A_shot_without_its_row_is_told_and_nothing_flies()
    {
        BulletManager.Instance.OpenFire(default, default, 77, m_tower);
        Assert.Contains("bulletId=77", Assert.Single(m_field.Problems));
    }

    // A thousand millions do not count single points quite exactly.
    private static double Lost(MonsterBase monster) =>
        Math.Round((monster.GetUnit().MaxHealthBig - monster.GetUnit().CurHealthBig).ToDoubleClamped(), 2);

    private void Fire(int shot, MonsterBase target) =>
        BulletManager.Instance.OpenFire(Vector2.Zero, target.Object.WorldPosition, shot, m_tower, target.Object);
}

/*
 * Fires shots of many kinds at placed monsters, or at the hero, and compares the health lost after
 * some seconds of play. The constructor begins the battle and equips m_tower, the shooter of most
 * tests, whose attributes a test changes before it fires. Most shots start through
 * BulletManager.OpenFire, often by way of Fire. Those that need setting up first come from
 * ProductedBullet, and weapons go through WeaponManager. Lost gives the result as maximum less
 * current health, rounded to one decimal so that it can be compared exactly.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>Each kind as the game's own rows and templates make it.</summary>
public sealed class ShotKindTests
{
    private readonly Field m_field = new(Field.Waves("1 900 900 900 11 1 1 100000000 0", "2 990 1 1 11 1 1 20 0"));
    /// <summary>
    /// With an attack of 100 a loss reads as a percentage of one plain hit: 150 is one and a half.
    /// </summary>
    private readonly UnitAttributes m_tower = TestUnit.Tower(attack: 100);

    public ShotKindTests()
    {
        // Else the battle waits for a choice when somebody is beaten.
        GlobalData.Instance.SkipBuff = true;
        m_field.Run.Begin(Field.Stage, seed: 1);
        m_tower.SetOwnerTransform(new SceneObject("tower"));
        m_tower.m_baseStats.ProjectileRange = 6;
    }

    /// <summary>A monster stands three cells away; the attack is 100 and comes once a second.</summary>
    [Fact]
    public void Every_shot_hits_as_often_and_as_hard_as_its_kind_says_and_goes_back()
    {
        (int Shot, float[] Values, double Lost)[] expected =
        [
            (7, [], 100), (8, [], 100), (9, [], 100), (10, [], 100), (11, [], 100), (12, [], 100), (13, [], 100), (14, [], 200), (35, [], 100),
            (15, [], 200), (16, [0.5f], 100), (17, [], 100), (18, [2, 2.9f], 1000), (19, [1.5f, 1], 150), (30, [0.5f], 50), (31, [], 100),
            (26, [], 100), (27, [], 100), (29, [], 100), (33, [2.5f], 250), (1020, [], 100), (1030, [], 100), (1050, [], 100), (1060, [], 100),
            (1080, [], 100), (1090, [], 100), (1100, [], 100), (1110, [], 100), (1120, [1], 100), (1130, [], 100), (1150, [1], 100),
            (1160, [], 100), (1220, [], 100), (1230, [], 100), (1250, [], 100), (1290, [], 1000),
        ];
        // Gathers the mismatches instead of stopping at the first, so that one run names all kinds
        // that are off, with what they took.
        List<string> wrong = [];
        foreach (var (shot, values, lost) in expected)
        {
            // Each kind gets a fresh monster, because losses would add up otherwise. It is
            // switched off after its turn so that it does not stand in the way of the next shot.
            var target = Field.Put(11, 0, 3);
            // The ring burns round what it was aimed at.
            var aim = shot == 18 ? new SceneObject("hero") { Position = new Vector2(0, 1) } : target.Object;
            BulletManager.Instance.OpenFire(Vector2.Zero, new Vector2(0, 3), shot, m_tower, aim, values);
            m_field.Run.Play(10);
            // For 19, 30 and 33 the first value multiplies the attack: 1.5, 0.5 and 2.5 give 150,
            // 50 and 250. The 0.5 of 16 does not, as it still takes 100.
            if (Lost(target) != lost)
            {
                wrong.Add($"{shot}: {Lost(target)} {m_field.Run.Outcome}");
            }
            target.Object.SetActive(false);
        }
        Assert.Equal("", string.Join("; ", wrong));
        // The last shot has had ten seconds as well, so any copy still active here was not given
        // back.
        Assert.Empty(BulletManager.Instance.Object.Children.Where(static copy => copy.ActiveSelf).Select(static copy => copy.Name));
        Assert.Empty(m_field.Problems);
    }

    [Fact]
    public void Every_weapon_hits_those_at_the_edge_of_its_range()
    {
        foreach (var weapon in CsvConfigManager.GetConfig<CsvItem>().Where(static item => item.WeaponType > 0))
        {
            // The hero sees those whom his range touches.
            var target = Field.Put(11, 0, weapon.Range + 0.4f);
            // The shooter's range is set to that of the weapon, and the target's centre stands 0.4
            // beyond it. A shot that stops short of the target's rim would fail.
            m_tower.m_baseStats.ProjectileRange = weapon.Range;
            WeaponManager.OpenFire([target], m_tower, Vector2.Zero, weapon.ID);
            m_field.Run.Play(3);
            // How hard a weapon hits does not matter here, just that it arrives within three
            // seconds.
            Assert.True(Lost(target) > 0, $"{weapon.ID} falls short.");
            target.Object.SetActive(false);
        }
    }

    [Theory]
    [InlineData(0, new double[] { 100, 0, 0 })]
    [InlineData(1, new double[] { 100, 100, 100 })]
    public void A_piercing_shot_hits_everybody_on_its_way_once(float pierces, double[] lost)
    {
        // From near to far, the middle one slightly aside. The losses are compared in this order,
        // so without piercing the nearest takes the hit. The value 1 lets the shot through all of
        // them, not through one more.
        var row = new[] { Field.Put(11, 0, 2), Field.Put(11, 0.3f, 3.5f), Field.Put(11, 0, 5) };
        Fire(1120, row[0], pierces);
        m_field.Run.Play(1);
        Assert.Equal(lost, row.Select(Lost));
    }

    /// <summary>Seven stand so that each can be reached from each other.</summary>
    [Theory]
    [InlineData(1e9, new double[] { 0, 50, 60, 70, 80, 90, 100 })]
    [InlineData(50, new double[] { 0, 50, 80, 90, 100, 110, 120 })]
    public void A_leaping_spark_grows_weaker_until_it_beats_somebody(double healthOfFirst, double[] lost)
    {
        var first = Field.Put(12, 0, 4);
        first.GetUnit().GetBaseStats().MaxHealthBig = BigNumber.FromDouble(healthOfFirst);
        // Has to follow the change of the maximum, since Lost subtracts current health from it and
        // would otherwise start from a false difference.
        first.GetUnit().SetCurrHealth();
        // Six corners of a hexagon with radius 1.4 round the first monster, so neighbours on the
        // ring are 1.4 apart as well.
        var others = Enumerable.Range(0, 6).Select(i => MathF.SinCos(i * MathF.PI / 3)).ToList()
            .ConvertAll(corner => Field.Put(11, 1.4f * corner.Cos, 4 + 1.4f * corner.Sin));
        Fire(1230, first);
        m_field.Run.Play(1.5);
        // The spark hits six of the seven: 100 for the first, then ten less with each leap down to
        // 50. With 50 health the first can lose no more than 50, and the five others lose 80 to
        // 120, each step 30 above the first case. Sorting makes it irrelevant which neighbour is
        // chosen when.
        Assert.Equal(lost, others.Append(first).Select(Lost).Order());
    }

    [Theory]
    [InlineData(1, 10)]
    [InlineData(0, 1)]
    public void A_bolt_strikes_one_after_another_and_never_more_than_ten(float chance, int struck)
    {
        // Twelve in a row, one cell apart, so that two are left over when the bolt has struck its
        // ten.
        var crowd = Enumerable.Range(0, 12).Select(i => Field.Put(11, i - 6, 4)).ToList();
        // The values are the share of the attack and the chance to go on to another monster: with
        // 0 the first one alone is struck.
        Fire(19, crowd[0], 1, chance);
        m_field.Run.Play(0.12);
        // The strikes come one by one: after 0.12 seconds three have been hit if the bolt goes on,
        // or the one if it does not.
        Assert.Equal(Math.Min(struck, 3), crowd.Count(monster => Lost(monster) > 0));
        m_field.Run.Play(1);
        // Comparing with exactly 100 also shows that no monster is struck twice.
        Assert.Equal(struck, crowd.Count(monster => Lost(monster) == 100));
    }

    /// <summary>Three times as fast, while the machine shows no more than ten pictures a second.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(1)]
    public void A_bolt_reaches_as_many_when_the_game_runs_fast(int monsters)
    {
        // One step now covers so much game time that several strikes fall into it. They must all
        // be made up for within the two steps, not one per step. With a single monster the bolt
        // must end there and not strike it again.
        m_field.World.Clock.Speed = 18;
        var crowd = Enumerable.Range(0, monsters).Select(i => Field.Put(11, i - 5, 4)).ToList();
        Fire(19, crowd[0], 1, 1);
        m_field.Run.Step();
        m_field.Run.Step();
        Assert.All(crowd, static monster => Assert.Equal(100, Lost(monster)));
    }

    /// <summary>Another monster stands where the target vanishes.</summary>
    [Theory]
    [InlineData(1160, 100)]
    [InlineData(29, 100)]
    [InlineData(1220, 0)]
    public void What_is_thrown_at_somebody_who_vanishes_lands_where_he_was(int shot, double lostByOther)
    {
        // Half a cell apart, near enough for the second monster to be caught by what lands on the
        // place of the first.
        var (target, other) = (Field.Put(11, 0, 4), Field.Put(11, 0.5f, 4));
        Fire(shot, target);
        m_field.Run.Play(0.1);
        // The shot is still on its way after 0.1 seconds when its target goes. 1160 and 29 come
        // down all the same and take 100 from the other, while 1220 does no harm to a bystander.
        target.Object.SetActive(false);
        m_field.Run.Play(2);
        Assert.Equal(lostByOther, Lost(other));
    }

    /// <summary>A cloud lies there until the next attack and hits twice; a flame burns half as long and hits once a second.</summary>
    [Theory]
    [InlineData(15, 4, 200)]
    [InlineData(15, 3, 200)]
    [InlineData(15, 0.5f, 200)]
    [InlineData(17, 4, 200)]
    [InlineData(17, 2, 100)]
    [InlineData(17, 0.5f, 100)]
    public void What_burns_or_stinks_for_a_while_hits_no_more_in_its_last_moment(int shot, float attackInterval, double lost)
    {
        // AttackSpeed counts attacks a second, so the interval is turned round: 4 seconds become
        // 0.25.
        m_tower.m_baseStats.AttackSpeed = 1 / attackInterval;
        var target = Field.Put(11, 0, 3);
        Fire(shot, target);
        m_field.Run.Play(5);
        // With an interval of 4 the flame of 17 burns 2 seconds and hits at the start and after
        // one second, but not at the very end: 200. With 2 it burns one second and the hit due at
        // its end is left out: 100. A flame of a quarter second still hits once.
        Assert.Equal(lost, Lost(target));
    }

    /// <summary>A log of size 2 is two logs wide, a boomerang of size 5 has three in its first row.</summary>
    [Theory]
    [InlineData(11, 1.99f, 1, 1)]
    [InlineData(11, 7, 2, 2.6f)]
    [InlineData(12, 2, 2, 1)]
    [InlineData(14, 4, 4, 3)]
    [InlineData(14, 7, 5, 4.2f)]
    public void A_larger_shot_is_several_side_by_side(int shot, float size, int bodies, float width)
    {
        m_tower.m_baseStats.ProjectileSize = 1;
        // 1.99 lies just below the step to two logs, where a part of a log must not count yet.
        m_tower.m_bonusStats.ProjectileSize = size;
        var made = BulletManager.Instance.ProductedBullet(Vector2.Zero, shot, m_tower)!.Object;
        // The bodies are there in the template, and the size decides how many are switched on, so
        // active ones are counted.
        Assert.Equal(bodies, made.Find("body")!.Children.Count(static body => body.ActiveSelf));
        // The collider has to grow with the picture. It need not match the number of bodies: four
        // boomerangs are 3 wide, since not all of them fly in the first row.
        Assert.Equal(width, made.Get<BoxCollider>()!.Size.X, 0.001);
    }

    [Fact]
    public void A_sword_wave_wets_those_beside_its_way()
    {
        m_tower.m_bonusStats.AttackSplashRange = 1;
        m_tower.m_bonusStats.AttackSplashDamage = 0.5f;
        var (hit, beside, far) = (Field.Put(11, 0, 3), Field.Put(11, 1.3f, 4), Field.Put(11, 3, 4));
        Fire(9, hit);
        m_field.Run.Play(2);
        // The splash gives half of 100 to the one beside. The monster that is hit loses 100 and
        // not 150, so it gets no splash on top, and the one three cells aside stays dry.
        Assert.Equal([100, 50, 0], new[] { hit, beside, far }.Select(Lost));
    }

    /// <summary>Attacks of 100 each second and of 300 twice a second: 120 on average, since the thread gives 0.6 of it, every two thirds.</summary>
    [Fact]
    public void A_thread_strikes_as_its_two_towers_do_on_average()
    {
        var partner = TestUnit.Tower(attack: 300);
        partner.m_baseStats.AttackSpeed = 2;
        var (left, right) = (MakeGridTower(m_tower, -3), MakeGridTower(partner, 3));
        // The thread runs along y 3 from -3 to 3. One monster stands half a cell from it, the
        // other two cells.
        var (between, outside) = (Field.Put(11, 1, 3.5f), Field.Put(11, 1, 5));
        var thread = (BulletElectricGrid)BulletManager.Instance.ProductedBullet(Vector2.Zero, 1270, m_tower, [0.6f, 1.5f, 2, 0.5f])!;
        // The thread is made first and then tied to its two towers. The partner's attack and speed
        // can reach it only through the unit of the right tower.
        thread.SetupGrid(left, right);
        m_field.Run.Play(0.45);
        Assert.Equal(0, Lost(between));
        m_field.Run.Play(1.5);
        // Three hits of 120. As they lie two thirds of a second apart, the first must come by
        // about 0.6 seconds to fit three into 1.95, but not within the first 0.45.
        Assert.Equal(360, Lost(between));
        Assert.Equal(0, Lost(outside));
        // Losing one of its towers is enough to end the thread.
        right.Object.Destroy();
        m_field.Run.Play(0.1);
        Assert.False(thread.Object.IsActive);
    }

    [Fact]
    public void A_string_of_lanterns_hits_once_in_each_turn()
    {
        // The reach of the lanterns lies between the two monsters, at 3 and at 5.
        m_tower.m_baseStats.AttackRange = 4;
        var (near, far) = (Field.Put(11, 0, 3), Field.Put(11, 0, 5));
        var lanterns = (BulletRotatingPillar)BulletManager.Instance.ProductedBullet(Vector2.Zero, 1280, m_tower)!;
        lanterns.SetupPillar(m_tower.OwnerTransform!, 90, baseAttackSpeed: 1, basePeriodSeconds: 2, counterClockwise: true);
        // A turn takes two seconds, and 5.9 stop just before the third is complete: three hits of
        // 100. Hitting anew at each touch or frame would take more.
        m_field.Run.Play(5.9);
        Assert.Equal(300, Lost(near));
        Assert.Equal(0, Lost(far));
    }

    [Fact]
    public void Thorns_take_a_part_of_the_heros_health_and_stones_miss_him_when_he_steps_aside()
    {
        var hero = RoleManager.Instance.m_unit!;
        var place = RoleManager.Instance.RoleObject!;
        hero.GetBaseStats().MaxHealthBig = BigNumber.FromDouble(1000);
        hero.GetBaseStats().DamageReduction = 0.2f;
        // Fills up the hero to the new maximum, from which the losses below are counted.
        hero.SetCurrHealth();
        BulletManager.Instance.OpenFire(place.WorldPosition + new Vector2(0, 5), new Vector2(0, -20), 42, hero, null, [0.1f]);
        m_field.Run.Play(2);
        // The value 0.1 takes a tenth of 1000, and the reduction of 0.2 leaves 80 of these 100.
        Assert.Equal(920, hero.CurHealthBig.ToDoubleClamped(), 0.01);

        var monster = TestUnit.Monster(attack: 50);
        BulletManager.Instance.OpenFire(place.WorldPosition + new Vector2(0, 4), default, 1601, monster, place);
        // He moves two cells after the stone has been thrown. It was aimed at him, yet it must
        // come down where he stood and leave his health at 920.
        place.WorldPosition += new Vector2(2, 0);
        m_field.Run.Play(2);
        Assert.Equal(920, hero.CurHealthBig.ToDoubleClamped(), 0.01);
        BulletManager.Instance.OpenFire(place.WorldPosition + new Vector2(0, 4), default, 1601, monster, place);
        m_field.Run.Play(2);
        // This time he stays. The stone takes 80, which is twice the attack of 50 less the
        // reduction of a fifth.
        Assert.Equal(840, hero.CurHealthBig.ToDoubleClamped(), 0.01);
    }

    // A thousand millions do not count single points quite exactly.
    private static double Lost(MonsterBase monster) =>
        Math.Round((monster.GetUnit().MaxHealthBig - monster.GetUnit().CurHealthBig).ToDoubleClamped(), 1);

    /// <summary>
    /// Stands at height 3, so that two of these span a level thread. The unit is set by hand
    /// because the tower is not built on the board.
    /// </summary>
    private static TowerElectricGrid MakeGridTower(UnitAttributes unit, float x)
    {
        var tower = new SceneObject("tower") { Position = new Vector2(x, 3) }.Add<TowerElectricGrid>();
        tower.m_unit = unit;
        return tower;
    }

    /// <summary>
    /// Shoots from the origin at the place where the target stands now, and hands over the target
    /// itself too. The values are numbers whose meaning depends on the kind of shot, and without
    /// any the array is empty, not null.
    /// </summary>
    private void Fire(int shot, MonsterBase target, params float[] values) =>
        BulletManager.Instance.OpenFire(Vector2.Zero, target.Object.WorldPosition, shot, m_tower, target.Object, values);
}

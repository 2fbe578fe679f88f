using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Battle.Tests;

public sealed class TowerMinuteTests
{
    private const int Minute = 60;

    /// <summary>How often an attack of each kind hits somebody, when three stand at one place.</summary>
    private static readonly Dictionary<TowerType, double> s_hits = new()
    {
        [TowerType.SpikeWall] = 3, [TowerType.Cannon] = 3, [TowerType.Arrow] = 1, [TowerType.Flamethrowing] = 3, [TowerType.Warrior] = 1,
        [TowerType.Crystal] = 3, [TowerType.Goblin] = 2, [TowerType.ElectrifiedWall] = 3, [TowerType.SkeletonArcher] = 1,
        [TowerType.SkeletonMage] = 3, [TowerType.Sniper] = 1, [TowerType.CrystalBeam] = 3, [TowerType.Cake] = 3, [TowerType.SnowMan] = 3,
        [TowerType.BowLing] = 1, [TowerType.Ricochet] = 1, [TowerType.Billow] = 3,
        // On its way out and back, and four times a second in the two between.
        [TowerType.RotarySaw] = 3 * (1 + 8 + 1),
    };

    private readonly Field m_field = new(Field.Quiet);

    public TowerMinuteTests()
    {
        m_field.Run.Begin(Field.Stage, seed: 1);
        RoleManager.Instance.RoleObject!.WorldPosition = new Vector2(6, -8);
    }

    [Fact]
    public void Each_kind_at_each_level_hits_as_hard_and_as_often_as_its_row_says()
    {
        List<string> wrong = [];
        foreach (var (type, hits) in s_hits)
        {
            for (var level = 1; level <= 5; level++)
            {
                var row = TowerManager.Instance.GetTowerLevelConfig(type, level)!;
                var (attack, dealt) = FightCrowd(type, level);
                dealt /= attack;
                // The last shots may still be under way, and an attack takes a frame more than its interval.
                var most = Minute / row.AttackInterval * hits;
                // The account's first level adds a hundredth.
                var isStrong = Math.Abs(attack - row.Attack * (1 + (level - 1) * 0.5) * 1.01) <= 0.51;
                if (!isStrong || dealt % 1 != 0 || dealt > most || dealt < most * 0.96 - hits)
                {
                    wrong.Add($"{type} {level}: {dealt} hits of {attack}, not {most}");
                }
            }
        }
        Assert.Empty(wrong);
        m_field.Run.Leave();
        AssertNothingIsLeft();
    }

    [Fact]
    public void Frames_of_a_fight_make_nothing_new_but_the_names_of_shots()
    {
        const int Frames = 600;
        TowerType[] types = [TowerType.Arrow, TowerType.Cannon, TowerType.SpikeWall, TowerType.Sniper, TowerType.ElectrifiedWall, TowerType.RotatingBeam];
        for (var i = 0; i < types.Length; i++)
        {
            Field.Build(types[i], 1, i % 3 * 4 - 6, i / 3 * 4 - 4);
            Field.Put(11, i - 3, 3);
        }
        m_field.Run.Play(Minute);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            m_field.Run.Step();
        }
        // One small object in each frame would be 24 or more.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / Frames, 0, 15);
    }

    private static void AssertNothingIsLeft()
    {
        Component[] managers = [BulletManager.Instance, MonsterManager.Instance, TowerManager.Instance];
        Assert.All(managers, static manager => Assert.Empty(manager.Object.Children));
        // Neither towers nor their buffs listen any more.
        Assert.DoesNotContain(true, new[] { EventName.Debug_Print_Tower_Info, EventName.TowerCDModifier, EventName.Tower_Destroy_After }
            .Select(EventManager.hasEvent));
    }

    private (double Attack, double Dealt) FightCrowd(TowerType type, int level)
    {
        var tower = Field.Build(type, level, -1, -1);
        // What else its row lets it do is another matter.
        tower.GetBuffController().RemoveBuffs(static buff => buff.CsvID != 0);
        // Fire goes to the sides.
        var place = tower.Object.WorldPosition + (type == TowerType.Flamethrowing ? new Vector2(3, 0) : new Vector2(0, 3));
        MonsterBase[] crowd = [Field.Put(11, place.X, place.Y), Field.Put(11, place.X, place.Y), Field.Put(11, place.X, place.Y)];
        m_field.Run.Play(Minute);
        var attack = tower.m_unit.Attack.ToDoubleClamped();
        var dealt = Math.Round(tower.m_unit.TotalDamageDealt.ToDoubleClamped());
        EventManager.sendEvent(EventName.Tower_Clear, tower.Object.WorldPosition);
        foreach (var monster in crowd)
        {
            monster.TakeDamage(null, new DamageStruct(monster.GetUnit().MaxHealthBig, false, UnitType.Hero, AbnormalState.None, Vector2.Zero));
        }
        // Shots that miss fly on for seven seconds and then burst.
        m_field.Run.Play(8);
        Assert.DoesNotContain(BulletManager.Instance.Object.Children, static shot => shot.IsActive);
        return (attack, dealt);
    }
}

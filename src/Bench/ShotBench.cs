using System.Numerics;
using Desktop;
using Desktop.Look;
using Engine;
using Game;

namespace Bench;

/// <summary>
/// A battle with 500 shots in flight among 100 monsters. Half of them follow somebody, the others have lost their target and look around.
/// </summary>
internal sealed class ShotBench
{
    private const int Shots = 500;
    private const int Monsters = 100;
    private const int Arrow = 1030;

    /// <summary>So small that nobody arrives while it is measured, in a hundred thousand frames: the first hit of each shot makes something.</summary>
    private const double Step = 0.000001;

    private readonly ManualTime _time = new();

    public IEnumerable<Measurement> Measure()
    {
        FreshStart.Prepare();
        Places.OpenContent();
        Storage.Open(new MemoryFiles());
        World world = new(_time);
        Onlooker.Begin(_time);
        for (var i = 0; i < Monsters; i++)
        {
            MonsterManager.Instance.SummonMonster(11, speed: 0, new Vector2(i % 10 * 1.5f - 7, 5 + i / 10));
        }
        var (without, before) = Rounds.Measure(Frame);
        Fire();
        var (with, bytes) = Rounds.Measure(Frame);
        if (BulletManager.Instance.Object.Children.Count(static shot => shot.Get<BulletBase>() is { IsDead: false }) != Shots)
        {
            throw new InvalidOperationException("Shots are gone: the figure would prove nothing.");
        }
        yield return new Measurement("500 shots in flight", with - without, 0.5, "ms");
        yield return new Measurement("  allocated", bytes - before, 0, "bytes");

        void Frame(float time)
        {
            _time.Advance(Step);
            world.Step();
        }
    }

    private static void Fire()
    {
        List<MonsterBase> monsters = [];
        MonsterManager.Instance.ForEachAliveMonster(monsters.Add);
        for (var i = 0; i < Shots; i++)
        {
            var start = new Vector2(i % 25 * 0.6f - 7, i / 25 * 0.3f - 3);
            var target = i % 2 == 0 ? monsters[i % monsters.Count].Object : null;
            BulletManager.Instance.OpenFire(start, start + Vector2.UnitY, Arrow, RoleManager.Instance.m_unit!, target);
        }
    }
}

using System.Numerics;
using Desktop;
using Desktop.Look;
using Engine;
using Game;
using Tables;

namespace Bench;

/// <summary>What 500 shots in flight add to a battle with 100 monsters: they fly, look whom they touch, hit, and others follow them.</summary>
internal sealed class ShotBench
{
    private const int Shots = 500;
    private const int Monsters = 100;

    /// <summary>Frames until each shot has hit once, for which it makes something that it keeps.</summary>
    private const int FirstHits = 1200;

    private static readonly BigNumber s_endless = BigNumber.FromPow(10, 10, 30);

    private readonly ManualTime _time = new();
    private readonly List<MonsterBase> _monsters = [];

    public IEnumerable<Measurement> Measure()
    {
        FreshStart.Prepare();
        Places.OpenContent();
        Storage.Open(new MemoryFiles());
        World world = new(_time);
        Onlooker.Begin(_time);
        // Else the signs of life that it sends every few seconds would be counted, too.
        SocketManager.Instance.DisconnectForLogout();
        // Its own waves would come and go while it is measured.
        GameStateManager.Instance.SwitchedOn = false;
        for (var i = 0; i < Monsters; i++)
        {
            MonsterManager.Instance.SummonMonster(11, speed: 0.001f, new Vector2(i % 10 * 1.5f - 7, 5 + i / 10));
        }
        MonsterManager.Instance.ForEachAliveMonster(_monsters.Add);
        foreach (var monster in _monsters)
        {
            monster.GetUnit().GetBaseStats().MaxHealthBig = s_endless;
            monster.GetUnit().SetCurrHealth();
        }
        var (without, before) = Rounds.Measure(Frame);
        Volley volley = new(_monsters);
        var fired = BulletManager.Instance.FiredCount;
        for (var i = 0; i < FirstHits; i++)
        {
            Fight(0);
        }
        var (with, bytes) = Rounds.Measure(Fight);
        if (BulletManager.Instance.FiredCount < fired + 2 * Shots || _monsters.Exists(static monster => monster.IsDead()))
        {
            throw new InvalidOperationException("No shot has hit, or somebody is dead: the figure would prove nothing.");
        }
        yield return new Measurement("500 shots in flight, with their hits", with - without, 0.2, "ms");
        yield return new Measurement("  allocated in a frame", (bytes - before) / Rounds.Count, 0, "bytes");

        void Fight(float time)
        {
            volley.Keep(Shots);
            Frame(time);
        }

        void Frame(float time)
        {
            _time.Advance(BattleRun.StepSeconds);
            world.Step();
        }
    }
}

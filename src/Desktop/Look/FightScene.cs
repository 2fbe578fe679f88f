using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Desktop.Look;

/// <summary>A tower at work in a battle: at its first, third and fifth level, each among monsters that stand still for the picture.</summary>
internal static class FightScene
{
    private const float HalfHeight = 9.5f;
    private const float SecondsOfZoom = 4;

    /// <summary>Those who only strengthen others show it at times.</summary>
    private const float LongestWait = 4;

    private const float LongestWaitForShot = 10;

    // Then what it has sent off is on its way, or its clip is.
    private const float SecondsAfterShot = 0.15f;
    private const float SecondsAfterAttack = 0.3f;

    private static readonly int[] s_levels = [1, 3, 5];

    // Around the middle of the tower.
    private static readonly (int Monster, float X, float Y)[] s_crowd =
        [(11, -3.9f, -0.4f), (12, -2.4f, 1.6f), (13, 0.3f, 2.9f), (14, 2.2f, 1.9f), (15, 3.5f, 0)];

    public static void Fill(Stage stage, Template tower)
    {
        var run = Onlooker.Begin(stage.Time);
        run.Play(SecondsOfZoom);
        RoleManager.Instance.RoleObject!.WorldPosition = new Vector2(-4, -9);
        var type = (TowerType)CsvConfigManager.GetConfig<CsvTower>().Find(row => row.PrefabName == tower.Name)!.TowerType;
        var highest = TowerManager.Instance.GetTowerMaxLevel(type);
        foreach (var level in s_levels.Where(level => level <= highest))
        {
            var place = new Vector2(-1, highest == 1 ? -1 : 7.5f - 3 * level);
            EventManager.sendEvent(EventName.Tower_Build, place, TowerManager.GetTowerID(type, level));
            var middle = TowerManager.Instance.GetTowers(type)[^1].Object.WorldPosition;
            foreach (var (monster, x, y) in s_crowd)
            {
                MonsterManager.Instance.SummonMonster(monster, speed: 0, middle + new Vector2(x, y));
            }
        }
        var first = TowerManager.Instance.GetTowers(type)[0];
        run.Play(Math.Min(first.m_unit.AttackInterval, LongestWait));
        var shoots = CsvConfigManager.GetConfig<CsvTower>(first.GetTowerID())!.BulletId > 0;
        var fired = BulletManager.Instance.FiredCount;
        for (var left = shoots ? LongestWaitForShot : 0; left > 0 && BulletManager.Instance.FiredCount == fired; left -= (float)BattleRun.StepSeconds)
        {
            run.Step();
        }
        if (first is TowerSnooker)
        {
            // It has only put a marble into its spoon.
            WaitForHit(run, first.m_unit);
        }
        run.Play(shoots ? SecondsAfterShot : SecondsAfterAttack);
        stage.Camera.Get<BackgroundAdapt>()!.SwitchedOn = false;
        stage.Camera.HalfHeight = HalfHeight;
        stage.Seconds = 0;
    }

    private static void WaitForHit(BattleRun run, UnitAttributes unit)
    {
        var before = unit.AttacksMade;
        for (var left = LongestWaitForShot; left > 0 && unit.AttacksMade == before; left -= (float)BattleRun.StepSeconds)
        {
            run.Step();
        }
    }
}

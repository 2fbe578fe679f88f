using System.Numerics;
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Desktop.Look;

/// <summary>A tower at work in a battle: at its first, third and fifth level, each among monsters that stand still for the picture.</summary>
internal static class FightScene
{
    private const int GuideStage = 4001;
    private const int Crowd = 5;
    private const float HalfHeight = 9;

    /// <summary>Those who only strengthen others show it at times.</summary>
    private const float LongestWait = 4;

    // Then its clip is under way, and what it has sent off is on its way too.
    private const float SecondsAfterAttack = 0.4f;

    private static readonly int[] s_levels = [1, 3, 5];

    public static void Fill(Stage stage, Template tower)
    {
        CustomUser account = new()
        {
            user_id = 1, equip = [], scratch = [], item = [], statue = [], ability = [],
            hero = [new MsgHero { id = 7001, level = 1, in_use = 1 }],
            tower = [new Tower { tid = 6030, level = 1, pos = 1 }],
        };
        BattleRun run = new(stage.Time, account, new Onlooker());
        run.Begin(GuideStage, seed: 1);
        var type = (TowerType)CsvConfigManager.GetConfig<CsvTower>().Find(row => row.PrefabName == tower.Name)!.TowerType;
        var highest = TowerManager.Instance.GetTowerMaxLevel(type);
        foreach (var level in s_levels.Where(level => level <= highest))
        {
            var place = new Vector2(-1, 5.5f - 2.7f * level);
            EventManager.sendEvent(EventName.Tower_Build, place, TowerManager.GetTowerID(type, level));
            for (var i = 0; i < Crowd; i++)
            {
                MonsterManager.Instance.SummonMonster(11 + i, speed: 0, place + new Vector2(i * 2 - 3, 3 - i % 2 * 0.7f));
            }
        }
        run.Play(Math.Min(TowerManager.Instance.GetTowers(type)[0].m_unit.AttackInterval, LongestWait) + SecondsAfterAttack);
        stage.Camera.Get<BackgroundAdapt>()!.SwitchedOn = false;
        stage.Camera.HalfHeight = HalfHeight;
        stage.Seconds = 0;
    }

    private sealed class Onlooker : IBattlePlayer
    {
        public void Play()
        {
        }

        public BuffBase Choose(List<BuffBase> offer) => offer[0];

        public bool TakesBasket(List<BuffBase> rewards, BuffBase debuff) => false;
    }
}

/*
 * Runs a battle for a made-up account and acts as its player. Fill starts the run with a fixed
 * seed and plays it for 32 seconds, during which Play builds a tower about once a second until 14
 * stand in the plan.
 */
using System.Numerics;
using Game;
using MessageStruct;
using Tables;

namespace Desktop.Look;

/// <summary>Half a minute into a stage, with some towers on the field: "stage-1" and so on.</summary>
internal sealed class StageScene : IBattlePlayer
{
    public const string Prefix = "stage-";

    private const double PlayedSeconds = 32;
    private static readonly TowerType[] s_towers =
        [TowerType.Cannon, TowerType.Arrow, TowerType.SpikeWall, TowerType.Flamethrowing, TowerType.Cake, TowerType.Crystal];

    /// <summary>
    /// Battle time from which the next tower may be built. It grows in steps of one second from 0,
    /// so a late start is caught up call by call.
    /// </summary>
    private double m_nextTower;
    private int m_built;

    public static void Fill(Stage stage, int id)
    {
        BattleRun run = new(stage.Time, Account(), new StageScene());
        run.Begin(id, seed: 1);
        run.Play(PlayedSeconds);
    }

    void IBattlePlayer.Play(Hand hand)
    {
        if (GameStateManager.Instance.CurTime < m_nextTower || m_built >= 14)
        {
            return;
        }
        m_nextTower += 1;
        // Five to a row: the eighth tower (m_built 7) has column 2 and row 1, which gives (-0.5,
        // 1.5). The point must be taken before the next statement raises m_built.
        Vector2 point = new(-6 + 2.5f * (m_built % 5) + 0.5f, 4 - 3 * (m_built / 5) + 0.5f);
        EventManager.sendEvent(EventName.Tower_Build, point, (int)s_towers[m_built++ % s_towers.Length] + 1);
    }

    BuffBase IBattlePlayer.Choose(List<BuffBase> offer) => offer[0];

    bool IBattlePlayer.TakesBasket(List<BuffBase> rewards, BuffBase debuff) => false;

    private static CustomUser Account() => new()
    {
        name = "Test",
        user_id = 1,
        equip = [new Equip { id = 1, tid = 2101, level = 1, rarity = 1, in_use = 1, buff_id = 101 }],
        hero = [new MsgHero { id = 7001, level = 1, in_use = 1 }],
        tower = [.. s_towers[..5].Select((type, slot) => new Tower { tid = ItemIds.OfTower(type), level = 1, pos = slot + 1 })],
    };
}

namespace Game;

/// <summary>A camp of the monsters' side: calls one of them each time, while a wave runs and no boss is about.</summary>
public class TowerSummoner : TowerBase
{
    [Authored] private int m_monster;

    /// <summary>The stage makes those it calls as strong as the others.</summary>
    [Authored] private bool m_growsWithStage = true;

    protected static bool CanSummonEnemyFromTower() => GameStateManager.Instance.CanTowerSummonEnemy();

    protected override bool CheckTransitionToAttacking() => CanSummonEnemyFromTower() && IsAttackInterval();

    protected override void EnterAttack()
    {
        base.EnterAttack();
        var stage = GameData.Instance.m_curGameStage;
        var isFlying = CsvConfigManager.GetConfig<CsvMonster>(m_monster)?.IsFlying == 1;
        var place = Chance.Rules.OneOf(isFlying ? GameData.GetEnemyAirSwapPoints(stage) : GameData.GetEnemyGroundSwapPoints(stage));
        var speed = GameStateManager.Instance.GetSummonerEnemyMoveSpeed();
        if (!m_growsWithStage)
        {
            MonsterManager.Instance.SummonMonster(m_monster, speed, place);
        }
        else if (CsvConfigManager.GetConfig<CsvGameStage>(stage) is { } row)
        {
            MonsterManager.Instance.SummonMonster(m_monster, row, GameStateManager.Instance.GetSummonerEnemyHeadth(), speed, place);
        }
    }
}

namespace Game;

/// <summary>All buffs of one battle: what is offered, what was picked, and who gets it.</summary>
public sealed partial class BuffManager
{
    private readonly BuffController m_passive = new(BuffTargetType.Passive, true);

    public void Init(int stage)
    {
    }

    public void Destroy() => m_passive.RemoveEventList();

    public BuffController GetPassiveBuffController() => m_passive;

    public List<BuffBase> GetRandomBuffs() => [];

    public List<BuffBase> GetRandomTowerBuffs() => [];

    public List<BuffBase>? GetBossRewardBuffs() => null;

    public void OnSelectBuff(int runtimeId)
    {
    }

    public void ActivateEffectBuff(BuffBase buff)
    {
    }

    public void AddEnemyBuff(BuffBase buff)
    {
    }

    public List<BuffBase> GetApplyBuff(TowerType towerType) => [];

    public List<BuffBase> GetApplyRoleBuff() => [];

    public List<BuffBase> GetHeroBuff() => [];

    public List<BuffBase> GetAbilityBuff() => [];

    public List<BuffBase> GetEnemyApplyBuff(EnemyType enemyType) => [];

    public List<BuffBase> GetSelectBuff() => [];

    public void AddBuffToPool(BuffBase buff)
    {
    }

    public void RemoveBuffFromPool(BuffBase buff)
    {
    }

    public BuffBase? FindPoolBuff(TowerType towerType, int csvId) => null;

    public BuffBase? FindOrPromoteTowerBuff(TowerType towerType, int csvId) => null;
}

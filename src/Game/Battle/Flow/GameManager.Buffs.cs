namespace Game;

// The battle's buffs, for all who need some of them.
public sealed partial class GameManager
{
    private BuffManager? m_buffManager;

    /// <summary>Copies of what was picked for towers of a kind.</summary>
    public List<BuffBase> GetApplyBuff(TowerType towerType) => m_buffManager?.GetApplyBuff(towerType) ?? [];

    /// <summary>Copies of what was picked for the hero.</summary>
    public List<BuffBase> GetApplyRoleBuff() => m_buffManager?.GetApplyRoleBuff() ?? [];

    /// <summary>Copies of the hero's own skills that are meant for units of a kind.</summary>
    public List<BuffBase> GetHeroBuff(BuffTargetType type) => For(type, m_buffManager?.GetHeroBuff());

    /// <summary>Copies of what the player's talents give units of a kind.</summary>
    public List<BuffBase> GetAbilityBuff(BuffTargetType type) => For(type, m_buffManager?.GetAbilityBuff());

    public List<BuffBase> GetEnemyBuff(EnemyType type) => m_buffManager?.GetEnemyApplyBuff(type) ?? [];

    /// <summary>What the player has picked in this battle.</summary>
    public List<BuffBase> GetSelectBuff() => m_buffManager?.GetSelectBuff() ?? [];

    public List<BuffBase> GetRandomBuff() => m_buffManager?.GetRandomBuffs() ?? [];

    public BuffController? GetPassiveBuffController() => m_buffManager?.GetPassiveBuffController();

    /// <summary>Lets a boost that nobody has picked work for the rest of the battle, for towers built later too.</summary>
    public void PutIntoForce(BuffBase? buff)
    {
        if (buff != null)
        {
            buff.OnSelect();
            EventManager.sendEvent(EventName.Game_Buff_Activate_Effect, buff);
            ForceAddBuffToPool(buff);
        }
    }

    public void ForceAddBuffToPool(BuffBase buff) => m_buffManager?.AddBuffToPool(buff);

    public void ForceRemoveBuffFromPool(BuffBase buff) => m_buffManager?.RemoveBuffFromPool(buff);

    public BuffBase? FindPoolBuff(TowerType towerType, int csvId) => m_buffManager?.FindPoolBuff(towerType, csvId);

    /// <summary>A buff of the pool, or one that comes into it now from those still locked.</summary>
    public BuffBase? FindOrPromoteTowerBuff(TowerType towerType, int csvId) => m_buffManager?.FindOrPromoteTowerBuff(towerType, csvId);

    /// <summary>For screens that take several picks at once: when all are taken, the next offer opens, or time goes on.</summary>
    public void InvokeBuff() => Questions.Answered();

    private static List<BuffBase> For(BuffTargetType type, List<BuffBase>? buffs) =>
        buffs?.FindAll(buff => (buff.TargetType & type) != 0) ?? [];
}

namespace Game;

/// <summary>A monster on the board.</summary>
public class MonsterBase : Component, IAttackable, IDamageable
{
    protected UnitAttributes m_unit;

    /// <summary>Another one each time a copy comes out of its pool.</summary>
    public int RuntimeID { get; private set; }

    public int MonsterID { get; set; }

    public EnemyType EnemyType { get; private set; }

    public bool IsFlying { get; private set; }

    public EnemySpawnSource SpawnSource { get; private set; }

    /// <summary>The wave it came with; -1 for those that were summoned.</summary>
    public int WaveProgress { get; private set; } = -1;

    public bool IsDead() => m_unit == null || m_unit.IsDead() || !Object.IsActive;

    public UnitAttributes GetUnit() => m_unit;

    public BuffController? GetDebuffController() => m_unit?.GetDebuffController();

    public void Attack(IDamageable target)
    {
    }

    public virtual void TakeDamage(UnitAttributes? attacker, DamageStruct damage)
    {
    }

    public virtual void TakeDamage(UnitAttributes? attacker, List<DamageStruct> damages)
    {
    }
}

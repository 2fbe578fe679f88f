namespace Game;

/// <summary>The hero on the board.</summary>
public class RoleBase : Component, IDamageable
{
    protected UnitAttributes m_unit;

    public UnitAttributes GetUnit() => m_unit;

    public virtual void TakeDamage(UnitAttributes? attacker, DamageStruct damage)
    {
    }
}

namespace Game;

/// <summary>A monster on the board.</summary>
public class MonsterBase : Component
{
    protected UnitAttributes m_unit;

    public UnitAttributes GetUnit() => m_unit;
}

namespace Game;

/// <summary>The hero on the board.</summary>
public class RoleBase : Component
{
    protected UnitAttributes m_unit;

    public UnitAttributes GetUnit() => m_unit;
}

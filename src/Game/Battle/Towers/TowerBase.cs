namespace Game;

/// <summary>A tower on the board.</summary>
public class TowerBase : Component
{
    public TowerType m_towerType;
    public int m_towerLevel;
    public int m_towerIndex;
    public UnitAttributes m_unit;

    public BuffController GetBuffController() => m_unit.GetBuffController();
}

namespace Game;

/// <summary>A tower on the board.</summary>
public class TowerBase : Component
{
    public TowerType m_towerType;
    public int m_towerLevel;

    /// <summary>Counts the towers of a battle from 1; never given twice.</summary>
    public int m_towerIndex;
    public UnitAttributes m_unit;

    public BuffController GetBuffController() => m_unit.GetBuffController();
}

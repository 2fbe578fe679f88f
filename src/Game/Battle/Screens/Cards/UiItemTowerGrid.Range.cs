using System.Numerics;

namespace Game;

// How far the tower would reach: a circle, or lines along its row and column.
public sealed partial class UiItemTowerGrid
{
    [Authored] private SceneObject m_range;
    [Authored] private LineRanges m_lineRanges;

    private void ShowTowerRange()
    {
        RefreshLineRangeLength();
        var range = TowerManager.Instance.CreateDefaultUnit(m_card.Row).AttackRange;
        m_range.SetActive(range > 0 && !m_lineRanges.Object.ActiveSelf && m_card.Type != TowerType.ElectricGrid);
        m_range.Box!.Size = new Vector2(2 * range * CellSize);
    }

    private void HideTowerRange()
    {
        m_range.SetActive(false);
        m_lineRanges.Object.SetActive(false);
    }

    private void RefreshLineRangeLength() => m_lineRanges.Show(LineReach.Of(m_card, m_place), m_card.Row.Size);
}

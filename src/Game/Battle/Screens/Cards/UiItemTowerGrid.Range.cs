namespace Game;

// How far the tower would reach: a circle, or lines along its row and column.
public sealed partial class UiItemTowerGrid
{
    [Authored] private RangeCircles m_range;
    [Authored] private LineRanges m_lineRanges;

    private void ShowTowerRange()
    {
        RefreshLineRangeLength();
        if (!m_lineRanges.Object.ActiveSelf && m_card.Type != TowerType.ElectricGrid)
        {
            m_range.Show(m_card.Type, TowerManager.Instance.CreateDefaultUnit(m_card.Row));
        }
    }

    private void HideTowerRange()
    {
        m_range.Object.SetActive(false);
        m_lineRanges.Object.SetActive(false);
    }

    private void RefreshLineRangeLength() => m_lineRanges.Show(LineReach.Of(m_card, m_place), m_card.Row.Size);
}

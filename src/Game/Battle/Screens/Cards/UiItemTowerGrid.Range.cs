using System.Numerics;

namespace Game;

// How far the tower would reach: a circle, or lines along its row and column.
public sealed partial class UiItemTowerGrid
{
    [Authored] private SceneObject m_range;
    [Authored] private SceneObject m_lineRanges;
    [Authored] private Box m_column;
    [Authored] private Box m_row;

    private void ShowTowerRange()
    {
        RefreshLineRangeLength();
        var range = TowerManager.Instance.CreateDefaultUnit(m_card.Row).AttackRange;
        m_range.SetActive(range > 0 && !m_lineRanges.ActiveSelf && m_card.Type != TowerType.ElectricGrid);
        m_range.Box!.Size = new Vector2(2 * range * CellSize);
    }

    private void HideTowerRange()
    {
        m_range.SetActive(false);
        m_lineRanges.SetActive(false);
    }

    private void RefreshLineRangeLength()
    {
        var reach = LineReach.Of(m_card, m_place);
        m_lineRanges.SetActive(reach != default);
        var size = new Vector2(m_card.Size.X, m_card.Size.Y);
        ConfigureLine(m_column, reach.Column, size.X, size.Y, Vector2.UnitY);
        ConfigureLine(m_row, reach.Row, size.Y, size.X, -Vector2.UnitX);
    }

    // The line of the row lies on its side: what is up for the picture is left on the field.
    private static void ConfigureLine(Box line, (float Ahead, float Behind)? reach, float width, float length, Vector2 ahead)
    {
        line.Object.SetActive(reach != null);
        if (reach is var (front, back))
        {
            line.Size = new Vector2(width, length + front + back) * CellSize;
            line.Offset = ahead * ((front - back) / 2 * CellSize);
        }
    }
}

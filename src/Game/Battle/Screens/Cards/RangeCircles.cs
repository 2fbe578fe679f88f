using System.Numerics;

namespace Game;

/// <summary>What a tower strikes around itself: one circle, or one for each place that it strikes.</summary>
public sealed class RangeCircles : Component
{
    private static readonly Vector2[] s_middle = [Vector2.Zero];

    /// <summary>As many as the most places.</summary>
    [Authored] private List<Box> m_circles = [];

    public void Show(TowerType type, UnitAttributes unit)
    {
        var (places, radius) = type == TowerType.Radiant
            ? (TowerRadiant.Corners, TowerRadiant.CloudRadius * MathF.Sqrt(unit.ProjectileSize))
            : (s_middle, unit.AttackRange);
        var cell = GlobalData.Instance.GridSize;
        Object.SetActive(radius > 0);
        for (var i = 0; i < m_circles.Count; i++)
        {
            var isUsed = i < places.Length;
            m_circles[i].Object.SetActive(isUsed);
            if (isUsed)
            {
                m_circles[i].Size = new Vector2(2 * radius * cell);
                m_circles[i].Offset = places[i] * cell;
            }
        }
    }
}

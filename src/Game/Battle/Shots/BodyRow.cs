using System.Numerics;

namespace Game;

/// <summary>
/// Shows a shot as several bodies side by side where others would grow. Its first child is the body, the others are made as they are
/// needed; in a second row they stand when the first is full.
/// </summary>
public sealed class BodyRow : Component
{
    [Authored] private int m_most = 2;
    [Authored] private int m_perRow = 4;

    /// <summary>From one body to the next, in cells.</summary>
    [Authored] private Vector2 m_spacing = Vector2.One;

    // What one body takes up.
    private Vector2? m_size;

    public void Show(int count, BoxCollider? area)
    {
        count = Math.Clamp(count, 1, m_most);
        while (Object.Children.Count < count)
        {
            SceneCopy.Make(Object.Children[0], Object, active: false);
        }
        var rows = (count + m_perRow - 1) / m_perRow;
        var columns = (count + rows - 1) / rows;
        for (var i = 0; i < Object.Children.Count; i++)
        {
            var body = Object.Children[i];
            body.SetActive(i < count);
            var (row, column) = (i / columns, i % columns);
            var beside = Math.Min(columns, count - row * columns);
            body.Position = new Vector2(column - (beside - 1) / 2f, (rows - 1) / 2f - row) * m_spacing;
        }
        if (area != null)
        {
            m_size ??= area.Size;
            area.Size = m_size.Value + new Vector2(columns - 1, rows - 1) * m_spacing;
        }
    }
}

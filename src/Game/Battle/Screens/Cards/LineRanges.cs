using System.Numerics;

namespace Game;

/// <summary>Two lines on the field that show how far a tower reaches along its column and its row.</summary>
public sealed class LineRanges : Component
{
    [Authored] private Box m_column;
    [Authored] private Box m_row;

    /// <param name="size">Of the tower, in cells.</param>
    public void Show(LineReach reach, Vector2 size)
    {
        Object.SetActive(reach != default);
        ConfigureLine(m_column, reach.Column, size.X, size.Y, Vector2.UnitY);
        ConfigureLine(m_row, reach.Row, size.Y, size.X, -Vector2.UnitX);
    }

    // The line of the row lies on its side: what is up for the picture is left on the field.
    private static void ConfigureLine(Box line, (float Ahead, float Behind)? reach, float width, float length, Vector2 ahead)
    {
        line.Object.SetActive(reach != null);
        if (reach is var (front, back))
        {
            var cell = GlobalData.Instance.GridSize;
            line.Size = new Vector2(width, length + front + back) * cell;
            line.Offset = ahead * ((front - back) / 2 * cell);
        }
    }
}

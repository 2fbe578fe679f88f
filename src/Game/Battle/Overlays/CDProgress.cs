/*
 * Shows a remaining or elapsed time as a ring's fill and a whole number. Init sets the full value
 * and draws once, then UpdateProgress redraws from the current value.
 */
using System.Globalization;
using System.Numerics;

namespace Game;

/// <summary>A ring that fills or runs out while something gets ready, with the seconds inside.</summary>
public sealed class CDProgress : Component
{
    [Authored] private Label m_text;
    [Authored] private Image m_image;

    /// <summary>
    /// No count starts at -1, so even a first 0 gets written.
    /// </summary>
    private int m_seconds = -1;

    /// <summary>The seconds of a full ring.</summary>
    public float Max { get; set; }

    public void Init(float max, float current)
    {
        Max = max;
        UpdateProgress(current);
    }

    public void UpdateProgress(float current)
    {
        // A Max of zero gives an empty ring instead of a division by zero.
        m_image.Fill = Max > 0 ? current / Max : 0;
        // Rounded up, so 2.1 shows 3, and 0 appears only when nothing is left.
        var seconds = (int)MathF.Ceiling(current);
        if (seconds != m_seconds)
        {
            m_seconds = seconds;
            // Eleven characters hold the longest int, minus sign included.
            Span<char> digits = stackalloc char[11];
            seconds.TryFormat(digits, out var length, provider: CultureInfo.InvariantCulture);
            m_text.Write(digits[..length]);
        }
    }

    public void UpdatePosition(Vector2 worldPoint)
    {
        if (Object.IsActive)
        {
            Object.WorldPosition = PositionTools.WorldPointToUiPoint(worldPoint);
        }
    }

    public void SetVisible(bool isVisible) => Object.SetActive(isVisible);
}

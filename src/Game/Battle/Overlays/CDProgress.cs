using System.Numerics;

namespace Game;

/// <summary>The ring over something that gets ready.</summary>
public sealed class CDProgress : Component
{
    public float m_max;

    public void Init(float max, float current, int style)
    {
    }

    public void UpdateProgress(float current)
    {
    }

    public void UpdatePosition(Vector2 worldPoint)
    {
    }

    public void SetVisible(bool isVisible)
    {
    }
}

using System.Numerics;

namespace Game;

/// <summary>The health bar of one unit.</summary>
public sealed class HpProgress
{
    public void Init(BigNumber max, BigNumber current, int style)
    {
    }

    public void SetVisible(bool isVisible)
    {
    }

    public void UpdateProgress(BigNumber current)
    {
    }

    public void UpdateMax(BigNumber max)
    {
    }

    public void UpdatePosition(Vector2 worldPoint)
    {
    }

    public void ObjectReuse()
    {
    }
}

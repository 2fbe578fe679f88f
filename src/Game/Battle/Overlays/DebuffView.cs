using System.Numerics;

namespace Game;

/// <summary>Signs over a monster that say what it suffers from.</summary>
public sealed class DebuffView : Component
{
    public void SetVisible(bool isVisible)
    {
    }

    public void HideDebuff(AbnormalState state)
    {
    }

    public void UpdatePosition(Vector2 worldPoint)
    {
    }

    public void ObjectReuse()
    {
    }
}

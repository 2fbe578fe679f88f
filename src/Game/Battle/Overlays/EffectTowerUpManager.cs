using System.Numerics;

namespace Game;

/// <summary>Arrows over towers that a card could make stronger.</summary>
public sealed class EffectTowerUpManager : Manager<EffectTowerUpManager>
{
    public void ShowEffect(List<Vector2> worldPoints)
    {
    }

    public void HideEffect()
    {
    }
}

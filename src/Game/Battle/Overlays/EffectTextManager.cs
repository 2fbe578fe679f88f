using System.Numerics;

namespace Game;

/// <summary>Numbers that rise where something was hit or healed.</summary>
public sealed class EffectTextManager : Manager<EffectTextManager>
{
    public void ShowCommonDamageEffect(Vector2 worldPoint, in DamageStruct damage)
    {
    }

    public void ShowCommonDamageEffect(Vector2 worldPoint, int amount)
    {
    }
}

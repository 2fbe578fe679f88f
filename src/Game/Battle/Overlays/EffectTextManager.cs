using System.Numerics;

namespace Game;

/// <summary>Numbers that rise where something was hit or healed, if the player wants to see them.</summary>
public sealed class EffectTextManager : Manager<EffectTextManager>
{
    /// <param name="target">A monster, of which there may be many.</param>
    public void ShowCommonDamageEffect(Vector2 worldPoint, in DamageStruct damage, UnitAttributes? attacker = null, UnitAttributes? target = null)
    {
        if (SettingsManager.CurrentSettings.openDamageText)
        {
            DamageTextBatchManager.Instance.ShowDamageEffect(worldPoint, damage.Amount, damage.IsCritical, attacker, target);
        }
    }

    public void ShowCommonDamageEffect(Vector2 worldPoint, int amount)
    {
        if (SettingsManager.CurrentSettings.openDamageText)
        {
            DamageTextBatchManager.Instance.ShowDamageEffect(worldPoint, amount);
        }
    }
}

using System.Numerics;

namespace Game;

/// <summary>Numbers that rise where something was hit or healed, if the player wants to see them.</summary>
public sealed class EffectTextManager : Manager<EffectTextManager>
{
    private static DamageTextBatchManager? Numbers => SettingsManager.CurrentSettings.openDamageText ? DamageTextBatchManager.Instance : null;

    /// <param name="target">A monster, of which there may be many.</param>
    public void ShowCommonDamageEffect(Vector2 worldPoint, in DamageStruct damage, UnitAttributes? attacker = null, UnitAttributes? target = null) =>
        Numbers?.ShowDamageEffect(worldPoint, damage.Amount, damage.IsCritical, attacker, target);

    /// <summary>With all its digits.</summary>
    public void ShowCommonDamageEffect(Vector2 worldPoint, int amount) => Numbers?.ShowDamageEffect(worldPoint, amount);

    public void ShowCommonDamageEffect(Vector2 worldPoint, BigNumber amount) => Numbers?.ShowDamageEffect(worldPoint, amount);

    public void ShowCommonDamageEffect(Vector2 worldPoint, string text) => Numbers?.ShowDamageEffect(worldPoint, text);
}

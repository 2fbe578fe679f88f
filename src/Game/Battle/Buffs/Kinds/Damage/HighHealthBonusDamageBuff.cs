namespace Game;

/// <summary>Takes more from the healthy: above which percent of health, and the percent of the full health.</summary>
public sealed class HighHealthBonusDamageBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _healthThreshold = NormalizePercent(floats[0]);
    private readonly float _maxHealthPercent = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (target.Type == UnitType.Enemy && _healthThreshold > 0 && _maxHealthPercent > 0 && !damage.Amount.IsZero
            && target.HealthRatio > _healthThreshold)
        {
            damage.Amount += target.MaxHealthBig * _maxHealthPercent;
        }
    }
}

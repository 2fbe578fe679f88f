namespace Game;

/// <summary>Waves grow by other numbers: the old and the new distance in cells, the old and the new percent.</summary>
public sealed class ProjectileAtkBoostByDistanceRuleBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAtkModiferByProjectileDistanceRuleModifier
{
    private readonly float _distanceChange = floats[1] - floats[0];
    private readonly float _atkboostChange = NormalizePercent(floats[3] - floats[2]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetDistanceModifier() => _distanceChange;

    public float GetDamageModifier() => _atkboostChange;
}

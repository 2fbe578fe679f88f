/*
 * Raises damage in whole steps of distance, measured between attacker and target at the moment of
 * the hit.
 */
namespace Game;

/// <summary>Hits harder from far away: for every so many cells, in percent.</summary>
public sealed class DistanceBonusDamageBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _distanceStep = floats[0];
    private readonly float _bonusPerStep = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (_distanceStep > 0 && _bonusPerStep > 0)
        {
            var distance = BuffImpactUtils.GetDistance(attacker, target);
            // Only full steps count: with a step of 2 cells and 10 percent, a distance of 5 gives
            // 1 + 0.1 * 2 = 1.2.
            BuffImpactUtils.Strengthen(ref damage, 1 + _bonusPerStep * MathF.Floor(distance / _distanceStep), distance);
        }
    }
}

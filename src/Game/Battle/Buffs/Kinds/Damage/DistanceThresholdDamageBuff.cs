/*
 * Applies one fixed factor to hits from the given distance on, however much farther away the
 * target is.
 */
namespace Game;

/// <summary>Hits harder from a distance on: the cells, and the factor.</summary>
public sealed class DistanceThresholdDamageBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _distanceStep = Math.Max(floats[0], 0);
    /// <summary>
    /// Despite its name this is the whole factor, not a percent: 1.5 is passed on as times 1.5.
    /// </summary>
    private readonly float _bonusPerStep = floats[1];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        var distance = BuffImpactUtils.GetDistance(attacker, target);
        // The limit itself counts as far enough; a limit of zero turns the buff off.
        if (_distanceStep > 0 && distance >= _distanceStep)
        {
            BuffImpactUtils.Strengthen(ref damage, _bonusPerStep, distance);
        }
    }
}

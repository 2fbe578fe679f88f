namespace Game;

/// <summary>A wave hits harder from a distance on: the cells, and the percent.</summary>
public sealed class ProjectileAtkBoostByDistanceBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackBoostModifierByProjectileDistance
{
    private readonly float _distancePer = floats[0];
    private readonly float _atkboost = NormalizePercent(floats[1]);
    private TowerBase? m_tower;

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public override void SetOwnerTransform(SceneObject? transform)
    {
        base.SetOwnerTransform(transform);
        m_tower = transform?.Get<TowerBase>();
    }

    /// <summary>All or nothing. Other buffs of the tower may change both numbers.</summary>
    public float GetAtkBoostByDistanceModifier(float distance)
    {
        var (from, boost) = (_distancePer, _atkboost);
        foreach (var rule in m_tower?.GetBuffController().With<IAtkModiferByProjectileDistanceRuleModifier>() ?? BuffList<IAtkModiferByProjectileDistanceRuleModifier>.Empty)
        {
            from += rule.GetDistanceModifier();
            boost += rule.GetDamageModifier();
        }
        return distance >= from ? boost : 0;
    }
}

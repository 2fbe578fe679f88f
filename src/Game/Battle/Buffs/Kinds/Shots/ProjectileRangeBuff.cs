namespace Game;

/// <summary>Shots go farther, in cells.</summary>
public sealed class ProjectileRangeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IProjectileRangeModifier
{
    private readonly float _rangeBonus = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyProjectileRange() => _rangeBonus;

    // The picture of the hero stays off its card.
    public override Sprite? GetIcon() => TargetType == BuffTargetType.Role ? null : base.GetIcon();
}

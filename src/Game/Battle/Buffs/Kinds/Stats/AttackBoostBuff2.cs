namespace Game;

/// <summary>More attack; 0.3 is three tenths.</summary>
public sealed class AttackBoostBuff2(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackModifier
{
    private readonly float modify = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyAttack() => modify;

    // The picture of the hero stays off its card.
    public override Sprite? GetIcon() => TargetType == BuffTargetType.Role ? null : base.GetIcon();
}

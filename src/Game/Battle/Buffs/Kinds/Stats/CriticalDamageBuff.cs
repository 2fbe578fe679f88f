namespace Game;

/// <summary>Harder critical hits, in points of percent.</summary>
public sealed class CriticalDamageBuff : BuffBase, ICriticalDamageModifier, IBuffFactory<CriticalDamageBuff>
{
    private readonly float _percent;

    public CriticalDamageBuff()
    {
    }

    public CriticalDamageBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats) =>
        _percent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyCritDamage() => _percent;

    // The picture of the hero stays off its card.
    public override Sprite? GetIcon() => TargetType == BuffTargetType.Role ? null : base.GetIcon();

    public CriticalDamageBuff Create(string explain, BuffTargetType targetType, float[] floats) => new(explain, targetType, floats);
}

namespace Game;

/// <summary>More attack for each one that a goose has helped to beat.</summary>
public sealed class Thugs3KillAttackBuff(Thugs3Boost boost, BuffTargetType target) : BuffBase("", target, []), IAttackModifier
{
    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyAttack() => boost.CurrentPercent;
}

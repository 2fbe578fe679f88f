namespace Game;

/// <summary>The less health the hero has, the faster he attacks: in percent with no health left.</summary>
public sealed class HealthLowerAtkSpeedHigherBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackSpeedModifier
{
    private const string NowTextKey = "3d0c9c52-5f0b-4c55-9a53-1f1f6c2b8a10";

    private readonly float _atkSpeedModifier = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyAttackSpeed() => RoleManager.Peek?.m_unit is { } hero ? _atkSpeedModifier * (1 - hero.HealthRatio) : 0;

    public override string ToString() => RoleManager.Peek?.m_unit == null
        ? base.ToString()
        : base.ToString() + LocalizedUtil.Instance.StringHelper(NowTextKey, $"{MathF.Round(ModifyAttackSpeed() * 100)}");
}

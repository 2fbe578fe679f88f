namespace Game;

/// <summary>The hero hits harder for each part of his health that he has lost: the part and the boost, both in percent.</summary>
public sealed class HealthLowerAtkBoostBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackModifier
{
    // Half of the health is five tenths, whatever the last digit says.
    private const float Tolerance = 0.0001f;

    private readonly float _healthLowerPer = NormalizePercent(floats[0]);
    private readonly float _atkModifier = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyAttack() => _healthLowerPer > 0 && RoleManager.Peek?.m_unit is { } hero
        ? _atkModifier * MathF.Floor((1 - hero.HealthRatio) / _healthLowerPer + Tolerance)
        : 0;
}

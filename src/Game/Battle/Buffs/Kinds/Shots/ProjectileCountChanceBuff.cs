namespace Game;

/// <summary>Sometimes strikes more monsters at a time: the chance in percent, and how many more.</summary>
public sealed class ProjectileCountChanceBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAdditionalProjectileModifier
{
    private readonly float _chance = NormalizePercent(floats[0]);
    private readonly int _additionalProjectiles = (int)floats[1];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public int GetAdditionalProjectiles() => RandomProc(_chance) ? _additionalProjectiles : 0;
}

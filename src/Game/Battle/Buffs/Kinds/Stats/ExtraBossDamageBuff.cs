namespace Game;

/// <summary>More damage to elites and bosses, in percent.</summary>
public class ExtraBossDamageBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IDamageBossModifier
{
    private readonly float modify = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyDamage() => modify;
}

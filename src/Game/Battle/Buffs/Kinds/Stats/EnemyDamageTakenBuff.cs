namespace Game;

/// <summary>Monsters take more damage from its hits; 0.1 is a tenth.</summary>
public sealed class EnemyDamageTakenBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IDamageIncreaseModifier
{
    private readonly float _damageTakenPercent = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float GetDamageIncreasePercent() => _damageTakenPercent;
}

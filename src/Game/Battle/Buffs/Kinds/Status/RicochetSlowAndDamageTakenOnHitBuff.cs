namespace Game;

/// <summary>Hits slow, and mark the monster for harder hits of the same tower: the seconds (2), and both in percent (20 and 30).</summary>
public sealed class RicochetSlowAndDamageTakenOnHitBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _duration = floats is [> 0 and var seconds, ..] ? seconds : 2;
    private readonly float _slowPercent = floats is [_, > 0 and var percent, ..] ? NormalizePercent(percent) : 0.2f;
    private readonly float _damageIncreasePercent = floats is [_, _, > 0 and var percent, ..] ? NormalizePercent(percent) : 0.3f;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    // After all that changes the damage.
    public int HandlePriority => -1;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (!IsLivingMonster(target))
        {
            return;
        }
        var own = attacker.GetBuffController();
        var key = (int)own.TowerType;
        MoveSpeedDebuff.Apply(target, attacker, _slowPercent, _duration, key);
        DamageTakenIncreaseDebuff.Apply(target, attacker, _damageIncreasePercent, own.GetSlowDurationModifier(_duration), key);
    }
}

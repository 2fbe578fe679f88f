/*
 * Multiplies the damage once if the enemy is in the one state given to the constructor; other
 * states on it do not count.
 */
namespace Game;

/// <summary>Hits monsters harder that are in a certain state, in percent.</summary>
public sealed class DebilitatedTargetStrikeBuff(string explain, BuffTargetType targetType, AbnormalState targetAbnormal, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _bonusPerState = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (target.Type == UnitType.Enemy && _bonusPerState > 0 && target.GetDebuffController().IsInState(targetAbnormal))
        {
            // With 20 percent the factor is 1.2. It does not grow with the strength or length of
            // the state.
            damage.Amount *= 1 + _bonusPerState;
        }
    }
}

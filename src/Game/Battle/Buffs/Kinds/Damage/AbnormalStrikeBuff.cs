/*
 * Multiplies the damage of a hit on an enemy by a factor that grows with the number of abnormal
 * states counted on it at that moment.
 */
namespace Game;

/// <summary>Hits harder for each state that the monster is in, in percent.</summary>
public sealed class AbnormalStrikeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _bonusPerAbnormalState = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (target.Type == UnitType.Enemy && _bonusPerAbnormalState > 0)
        {
            // With 10 percent and three states the factor is 1 + 0.1 * 3 = 1.3; with no state it
            // is 1.
            damage.Amount *= 1 + _bonusPerAbnormalState * target.GetDebuffController().CountActiveAbnormalStates();
        }
    }
}

/*
 * Rolls once per hit and, on success, writes a push into the damage struct passed by reference;
 * the target is not moved here.
 */
namespace Game;

/// <summary>Hits push the monster back, with a chance in percent and by a distance in cells.</summary>
public sealed class AttackKnockbackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _chance = NormalizePercent(floats[0]);
    private readonly float _knockbackDistance = Math.Max(floats[1], 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (RandomProc(_chance))
        {
            // The three fields are set together and replace what an earlier handler of the same
            // hit put there; a failed roll leaves them as they were.
            damage.ShouldKnockback = true;
            damage.KnockbackDistance = _knockbackDistance;
            damage.ImpactDirection = BuffImpactUtils.ResolveImpactDirection(attacker, target);
        }
    }
}

/*
 * On a successful roll, stuns the living monsters around the buff's owner; the list of units that
 * were hit is not used, so the circle lies around the tower and not around the impact.
 */
namespace Game;

/// <summary>Area hits may stun everybody near the tower: the chance in percent, how far in cells, and the seconds.</summary>
public sealed class StunOnAoeAttackInRangeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAOETrigger
{
    /// <summary>
    /// One list shared by all instances and refilled by each search. Nothing set off by the stuns
    /// may change it, since that would break the running foreach.
    /// </summary>
    private static readonly List<MonsterBase> s_found = [];

    private readonly float _procChance = NormalizePercent(floats[0]);
    private readonly float _radius = ValueAt(floats, 1);
    private readonly float _duration = Math.Max(ValueAt(floats, 2), 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnAOE(UnitAttributes source, List<UnitAttributes> targets)
    {
        if (!RandomProc(_procChance) || _radius <= 0 || !m_ownerTransform.IsAlive())
        {
            return;
        }
        MonsterManager.Instance.FindAlive(m_ownerTransform.WorldPosition, _radius, s_found);
        foreach (var monster in s_found)
        {
            monster.GetUnit().GetDebuffController().TryApplyStun(
                _duration, RuntimeID, source, StunRuleConfig.DefaultPriority, StunRuleConfig.DefaultImmunityDuration);
        }
    }
}

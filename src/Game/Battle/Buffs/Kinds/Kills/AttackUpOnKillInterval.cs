/*
 * Counts kills and works out the bonus anew from that count each time ModifyAttack is asked.
 */
namespace Game;

/// <summary>More attack for every so many monsters that the hero sends home: how many, and the percent.</summary>
public sealed class AttackUpOnKillInterval(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IKillTrigger, IAttackModifier
{
    /// <summary>
    /// The cast cuts fractions, so 0.5 becomes 0 and ModifyAttack then gives 0.
    /// </summary>
    private readonly int _killsPerStack = (int)ValueAt(floats, 0, absent: 1);
    private float _attackPerStack = NormalizePercent(ValueAt(floats, 1));
    private int _totalKills;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnKill(UnitAttributes attacker, UnitAttributes target) => _totalKills++;

    /// <summary>
    /// Integer division leaves out the unfinished group: at 10 kills per stack, 29 kills give 2
    /// stacks.
    /// </summary>
    public float ModifyAttack() => _killsPerStack > 0 ? _attackPerStack * (_totalKills / _killsPerStack) : 0;

    public override bool Merge(BuffBase other)
    {
        if (other is not AttackUpOnKillInterval same)
        {
            return false;
        }
        // The group size and kill count of this buff stay as they are.
        _attackPerStack += same._attackPerStack;
        return true;
    }
}

/*
 * Turns attacks into stacks in OnAttack, and stacks into speed in ModifyAttackSpeed. Both do
 * nothing without a pill shield or a rule that gives speed, but neither clears the counters then.
 * The rules are read from the pill towers at each call.
 */
namespace Game;

/// <summary>Counts the hero's attacks under a pill shield and makes him faster for them. What he has won waits for the next shield.</summary>
public sealed class PillShieldSyncRoleBuff() : BuffBase(LocalizedUtil.Instance.StringHelper(TextKey), BuffTargetType.Role, []),
    IAttackTrigger, IAttackSpeedModifier
{
    private const string TextKey = "9e2b56c3-46b8-488b-b8cf-afbbf674922e";

    private int _attackProgress;
    private int _syncStacks;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnAttack(UnitAttributes attacker)
    {
        if (PillTowers.StrongestShield.IsZero || !TryResolveSyncRule(out var required, out var gain, out _, out var most))
        {
            return;
        }
        // Needs required to be at least 1, which AtLeastOne ensures, or it would not end. It may
        // run more than once when the requirement has dropped: 4 attacks counted towards 5, then a
        // rule of 2, make 5 with the next attack, which gives two gains and leaves 1.
        for (_attackProgress++; _attackProgress >= required; _attackProgress -= required)
        {
            _syncStacks = Math.Min(_syncStacks + gain, most);
        }
    }

    public float ModifyAttackSpeed()
    {
        if (PillTowers.StrongestShield.IsZero || !TryResolveSyncRule(out _, out _, out var perStack, out var most))
        {
            return 0;
        }
        // The limit may have dropped since the last attack, for instance with a tower gone. Stacks
        // above it are lost for good.
        _syncStacks = Math.Min(_syncStacks, most);
        return perStack * _syncStacks;
    }

    // The best of each number.
    private static bool TryResolveSyncRule(out int requiredAttackCount, out int stackGain, out float attackSpeedPerStack, out int maxStack)
    {
        (requiredAttackCount, stackGain, attackSpeedPerStack, maxStack) = (int.MaxValue, 0, 0, 0);
        foreach (var rule in PillTowers.Collect<IPillShieldSyncRule>())
        {
            requiredAttackCount = Math.Min(requiredAttackCount, rule.RequiredHeroAttackCount);
            stackGain = Math.Max(stackGain, rule.SyncStackGain);
            attackSpeedPerStack = Math.Max(attackSpeedPerStack, rule.SyncAttackSpeedPerStack);
            maxStack = Math.Max(maxStack, rule.MaxSyncStack);
        }
        // False without rules, so the starting int.MaxValue is never used as a requirement.
        return attackSpeedPerStack > 0;
    }
}

/*
 * Marks a burning victim so that its death by fire sets its neighbours alight. BurnSpreadBuff uses
 * Begin for a new mark and Merge for one that is already there; OnKill later reads the merged
 * values and hands out burns under SourceID.
 */
namespace Game;

/// <summary>If its victim burns to the end, the fire leaps to those around.</summary>
public sealed class BurnSpreadStatusDebuff : BuffBase, IKillTrigger, IPassingState
{
    private readonly List<MonsterBase> m_near = [];
    private float _spreadRadius;
    private float _durationOverride;

    public BurnSpreadStatusDebuff() : base("", BuffTargetType.Enemy, [])
    {
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public BurnSpreadStatusDebuff Begin(float radius, float durationOverride, int sourceId)
    {
        SetSourceBuffID(sourceId);
        (_spreadRadius, _durationOverride) = (0, 0);
        // Merge only ever raises the values, so without the reset above an instance begun again
        // would keep its earlier radius and seconds.
        Merge(radius, durationOverride);
        return this;
    }

    /// <param name="durationOverride">Seconds that the others burn; 0 for as long as the victim would have.</param>
    public void Merge(float radius, float durationOverride)
    {
        // Both maxima are taken separately: radius 3 for 2 seconds, merged with radius 2 for 5,
        // gives radius 3 for 5.
        _spreadRadius = Math.Max(_spreadRadius, radius);
        _durationOverride = Math.Max(_durationOverride, durationOverride);
    }

    public void OnKill(UnitAttributes attacker, UnitAttributes target)
    {
        if (target.LastDeathCause != AbnormalState.Burn || target.OwnerTransform is not { } owner
            || target.GetDebuffController().FindBuff<BurnDebuff>() is not { AttackPercentPerSecond: > 0 and var rate } burn)
        {
            return;
        }
        var duration = _durationOverride > 0 ? _durationOverride : burn.Duration;
        MonsterManager.Instance.FindAlive(owner.WorldPosition, _spreadRadius, m_near);
        foreach (var monster in m_near)
        {
            var debuffs = monster.GetUnit().GetDebuffController();
            if (debuffs.FindBuffBySourceId<BurnDebuff>(SourceID) is { } burning)
            {
                // Passes the burn's own rate back in; the victim's rate goes only into new burns.
                burning.RefreshRate(burning.AttackPercentPerSecond, duration, attacker, SourceID);
            }
            else
            {
                debuffs.AddBuff(debuffs.Spare<BurnDebuff>().Begin(rate, duration, attacker, SourceID));
            }
        }
    }
}

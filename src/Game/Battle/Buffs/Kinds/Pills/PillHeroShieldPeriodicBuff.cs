/*
 * Shields the hero from each pill tower on one common beat. Each tower's copy of the buff asks the
 * same SharedTimer in Update, and the call that finds the interval over serves all pill towers, so
 * more copies don't mean more rounds. The duration is worked out once a round and the percent once
 * per tower, each by passing the base value through the modifiers that PillTowers.Collect finds.
 */
namespace Game;

/// <summary>
/// Every pill tower gives the hero a shield, all at the same moment: how often in seconds, the percent of his full health, and the seconds
/// that it lasts.
/// </summary>
public sealed class PillHeroShieldPeriodicBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats)
{
    /// <summary>
    /// An interval of 0 would make the timer's remainder NaN, and from then on every frame would
    /// count as over.
    /// </summary>
    private const float ShortestInterval = 0.01f;

    private readonly float _interval = Math.Max(floats[0], ShortestInterval);
    private readonly float _baseShieldPercent = NormalizePercent(floats[1]);
    private readonly float _baseDuration = Math.Max(floats[2], 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (deltaTime > 0 && m_ownerTransform?.Get<TowerBase>() is { m_towerType: TowerType.Pill } tower
            && BattleMemory.Of<SharedTimer>().IsOver(tower.Clock, _interval))
        {
            ApplyShieldToHero(TowerManager.Instance.GetTowers(TowerType.Pill));
        }
    }

    private void ApplyShieldToHero(List<TowerBase> pillTowers)
    {
        // The timer has already started its next interval here, so a round that falls due while
        // the hero is missing or dead is lost, not put off.
        if (RoleManager.Instance.m_unit is not { } hero || hero.IsDead())
        {
            return;
        }
        var duration = ResolveShieldDuration(pillTowers);
        foreach (var tower in pillTowers)
        {
            hero.AddShieldByMaxHealthPercent(tower.m_unit, ResolveShieldPercent(tower, pillTowers), duration, replaceExistingFromSameSource: true);
            (tower as TowerPill)?.Open();
        }
    }

    private float ResolveShieldDuration(List<TowerBase> pillTowers)
    {
        var duration = _baseDuration;
        foreach (var buff in PillTowers.Collect<IPillShieldDurationModifier>())
        {
            duration = buff.ModifyPillShieldDuration(duration, _baseDuration, pillTowers);
        }
        return Math.Max(duration, 0);
    }

    private float ResolveShieldPercent(TowerBase sourceTower, List<TowerBase> pillTowers)
    {
        var percent = _baseShieldPercent;
        foreach (var buff in PillTowers.Collect<IPillShieldAmountModifier>())
        {
            percent = buff.ModifyPillShieldPercent(percent, _baseShieldPercent, sourceTower, pillTowers);
        }
        return Math.Max(percent, 0);
    }

    /// <summary>Goes on once a frame, whichever tower asks first.</summary>
    private sealed class SharedTimer
    {
        private float s_elapsedSeconds;
        private long s_lastUpdateFrame = -1;

        public bool IsOver(Clock clock, float interval)
        {
            // Without this, three towers would add the same step three times. The first asker's
            // interval decides for the frame.
            if (clock.Frame == s_lastUpdateFrame)
            {
                return false;
            }
            s_lastUpdateFrame = clock.Frame;
            s_elapsedSeconds += clock.Step;
            if (s_elapsedSeconds < interval)
            {
                return false;
            }
            // Keeps the overshoot, so the beat doesn't drift: 5.2 seconds against an interval of 5
            // leave 0.2. A step spanning several intervals still gives one round.
            s_elapsedSeconds %= interval;
            return true;
        }
    }
}

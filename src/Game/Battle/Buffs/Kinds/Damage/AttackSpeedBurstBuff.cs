/*
 * Rolls on hits and, on success, puts a timed attack speed modifier on the attacker. That modifier
 * carries this buff's RuntimeID as its source, so a later success finds it and restarts its time
 * instead of adding a second one. Bursts from other sources stay separate. The outer buff holds
 * the chance and the values, and the nested instance is what gives the speed.
 */
namespace Game;

/// <summary>Some hits make its owner attack faster for a while: the chance and the speed in percent, and the seconds.</summary>
public sealed class AttackSpeedBurstBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _procChance = NormalizePercent(floats[0]);
    private readonly float _attackSpeedBonus = NormalizePercent(Math.Max(floats[1], 0));
    private readonly float _duration = Math.Max(floats[2], 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        // The values are tested before the roll, so a buff that could give nothing spends no roll.
        if (_attackSpeedBonus <= 0 || _duration <= 0 || !RandomProc(_procChance))
        {
            return;
        }
        var buffs = attacker.GetBuffController();
        var running = buffs.FindBuffBySourceId<AttackSpeedBurstInstance>(RuntimeID);
        // Read before Refresh sets the new duration, because the log shows the old time too; null
        // tells Tell that a new burst has begun.
        var secondsLeft = running?.Duration;
        if (running != null)
        {
            running.Refresh(_duration);
        }
        else
        {
            buffs.AddBuff(new AttackSpeedBurstInstance(this, _attackSpeedBonus, _duration));
        }
        if (ZyLog.IsEnabled(LogModule.Tmp))
        {
            Tell(attacker, secondsLeft);
        }
    }

    /// <param name="secondsLeft">Of the burst that went on; null when a new one has begun.</param>
    private void Tell(UnitAttributes attacker, float? secondsLeft)
    {
        // Counted after the change, so the number before it is bursts - added. A new burst beside
        // one from another source logs sameSource=0->1 and totalBurst=1->2.
        var bursts = attacker.GetBuffController().GetBuffs().Count(static buff => buff is AttackSpeedBurstInstance);
        var (deed, added, change) = secondsLeft is { } left
            ? ("刷新", 0, $"bonus={_attackSpeedBonus:P0}->{_attackSpeedBonus:P0} duration={left:F2}->{_duration:F2}")
            : ("生效", 1, $"bonus={_attackSpeedBonus:P0} duration={_duration:F2}");
        ZyLog.Log(LogModule.Tmp, $"[AttackSpeedBurstBuff] {deed} time={World.Current.Clock.Time:F2} sourceRuntime={RuntimeID} csvId={CsvID} "
            + $"targetType={TargetType} {change} sameSource={1 - added}->1 totalBurst={bursts - added}->{bursts} "
            + $"attackerAttackSpeed={attacker.AttackSpeed:F3}", "yellow");
    }

    /// <summary>The speed that one hit has brought.</summary>
    private sealed class AttackSpeedBurstInstance : BuffBase, IAttackSpeedModifier
    {
        private readonly float _bonusPercent;

        public AttackSpeedBurstInstance(BuffBase source, float bonusPercent, float duration)
            : base("临时提升:{0}攻速", source.TargetType, [source.RuntimeID])
        {
            _bonusPercent = bonusPercent;
            // This is the id that OnHit searches for; without it each success would add another
            // burst.
            SetSourceBuffID(source.RuntimeID);
            SetSourceGroup(ModifierSourceGroup.TowerTypeAura, ModifierBucketKeyType.TowerArrowSpeed);
            Refresh(duration);
        }

        public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

        /// <summary>
        /// Sets the time and does not add to it: a burst of 3 seconds with 1 left goes back to 3,
        /// not to 4.
        /// </summary>
        public void Refresh(float duration) => SetDuration(duration);

        public float ModifyAttackSpeed() => _bonusPercent;
    }
}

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
        if (_attackSpeedBonus <= 0 || _duration <= 0 || !RandomProc(_procChance))
        {
            return;
        }
        var buffs = attacker.GetBuffController();
        var running = buffs.FindBuffBySourceId<AttackSpeedBurstInstance>(RuntimeID);
        if (running != null)
        {
            running.Refresh(_duration);
        }
        else
        {
            buffs.AddBuff(new AttackSpeedBurstInstance(this, _attackSpeedBonus, _duration));
        }
        ZyLog.Log(LogModule.Tmp, $"[AttackSpeedBurstBuff] {(running == null ? "生效" : "刷新")} sourceRuntime={RuntimeID} csvId={CsvID} "
            + $"targetType={TargetType} bonus={_attackSpeedBonus:P0} duration={_duration:F2} attackerAttackSpeed={attacker.AttackSpeed:F3}", "yellow");
    }

    /// <summary>The speed that one hit has brought.</summary>
    private sealed class AttackSpeedBurstInstance : BuffBase, IAttackSpeedModifier
    {
        private readonly float _bonusPercent;

        public AttackSpeedBurstInstance(BuffBase source, float bonusPercent, float duration)
            : base("临时提升:{0}攻速", source.TargetType, [source.RuntimeID])
        {
            _bonusPercent = bonusPercent;
            SetSourceBuffID(source.RuntimeID);
            SetSourceGroup(ModifierSourceGroup.TowerTypeAura, ModifierBucketKeyType.TowerArrowSpeed);
            Refresh(duration);
        }

        public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

        public void Refresh(float duration) => SetDuration(duration);

        public float ModifyAttackSpeed() => _bonusPercent;
    }
}

namespace Game;

/// <summary>Every so many hits on a monster the last one strikes again: how many, and the percent of its damage.</summary>
public sealed class OverloadDischargeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly int _hitCount = Math.Max((int)ValueAt(floats, 0, absent: 1), 1);
    private readonly float _extraPercent = NormalizePercent(ValueAt(floats, 1));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    // After all that changes the damage.
    public int HandlePriority => -1;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (!IsLivingMonster(target) || _extraPercent <= 0)
        {
            return;
        }
        // All count together.
        var debuffs = target.GetDebuffController();
        var stack = debuffs.FindBuff<OverloadStackDebuff>();
        if (stack == null)
        {
            stack = new OverloadStackDebuff(RuntimeID);
            debuffs.AddBuff(stack);
        }
        stack.RegisterHit(attacker, damage, _hitCount, _extraPercent);
    }
}

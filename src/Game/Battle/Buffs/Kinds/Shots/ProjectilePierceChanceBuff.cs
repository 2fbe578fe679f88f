namespace Game;

/// <summary>Some shots go through their target, with a chance in percent.</summary>
public sealed class ProjectilePierceChanceBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackPierceChance
{
    private float _chance = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public bool RollPierce() => RandomProc(_chance);

    /// <summary>Two are one with both chances.</summary>
    public override bool Merge(BuffBase other)
    {
        if (other is not ProjectilePierceChanceBuff same || !Join(ref _chance, same._chance))
        {
            return false;
        }
        ZyLog.LogFormat(LogModule.Battle, "buff 合并{0}  id :{1}", _chance, RuntimeID);
        return true;
    }
}

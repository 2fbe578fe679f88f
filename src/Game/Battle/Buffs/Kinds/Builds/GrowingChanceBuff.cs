namespace Game;

/// <summary>Works with a chance in percent, to which a second pick adds its own.</summary>
public abstract class GrowingChanceBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private float _chance = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override bool Merge(BuffBase other)
    {
        if (other.GetType() != GetType() || !Join(ref _chance, ((GrowingChanceBuff)other)._chance))
        {
            return false;
        }
        ZyLog.Log(LogModule.Battle, $"buff 合并{_chance}  id :{RuntimeID}");
        return true;
    }

    protected bool Succeeds() => _chance > 0 && RandomProc(_chance);
}

namespace Game;

/// <summary>Sometimes makes several marbles at once: the chance in percent, and how many.</summary>
public sealed class SnookerExtraProduceBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ISnookerProduce
{
    private readonly float m_chance = NormalizePercent(ValueAt(floats, 0));
    private readonly int m_produceCount = (int)ValueAt(floats, 1, absent: 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int GetNookerProduceCount() => RandomProc(m_chance) ? m_produceCount : 1;
}

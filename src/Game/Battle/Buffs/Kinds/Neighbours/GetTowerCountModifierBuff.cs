namespace Game;

/// <summary>More towers come when the hero gets up again.</summary>
public sealed class GetTowerCountModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IExtraAttributePercent
{
    private readonly int m_count = (int)ValueAt(floats, 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ExtraModifier(int towerIndex) => m_count;
}

namespace Game;

/// <summary>What its tower hands to others grows with each of its levels above the first, in points of percent.</summary>
public sealed class ExtraEffectModifierOnLevelUpBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IExtraAttributePercent
{
    private readonly float _extraEffect = ValueAt(floats, 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ExtraModifier(int towerIndex) =>
        TowerManager.Instance.GetTowerByIndex(towerIndex) is { } tower ? _extraEffect * (tower.m_towerLevel - 1) : 0;
}

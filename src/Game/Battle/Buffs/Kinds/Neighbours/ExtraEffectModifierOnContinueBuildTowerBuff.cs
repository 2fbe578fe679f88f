namespace Game;

/// <summary>
/// What its tower hands to others grows while it stands in a group of its kind: the points of percent, and the largest group (0 for any).
/// </summary>
public class ExtraEffectModifierOnContinueBuildTowerBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IExtraAttributePercent
{
    private readonly float _extraEffect = floats[0];
    private readonly int _continueBuildTowerLimit = (int)ValueAt(floats, 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ExtraModifier(int towerIndex)
    {
        var group = TowerManager.Instance.GetLinkedTowerCount(towerIndex);
        return group > 1 && (_continueBuildTowerLimit <= 0 || group <= _continueBuildTowerLimit) ? _extraEffect : 0;
    }
}

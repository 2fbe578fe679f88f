namespace Game;

/// <summary>
/// The hero's pill shields last longer with each level of the highest pill tower above the first: the seconds, and the last level that counts.
/// </summary>
public sealed class PillShieldDurationByHighestLevelBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IPillShieldDurationModifier
{
    private readonly float _durationPerLevel = Math.Max(floats[0], 0);
    private readonly int _maxCountedLevel = Math.Max((int)MathF.Round(ValueAt(floats, 1, absent: 1)), 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyPillShieldDuration(float currentDuration, float baseDuration, IReadOnlyList<TowerBase> pillTowers)
    {
        var highest = 1;
        foreach (var tower in pillTowers)
        {
            highest = Math.Max(highest, tower.m_towerLevel);
        }
        return currentDuration + _durationPerLevel * (Math.Min(highest, _maxCountedLevel) - 1);
    }
}

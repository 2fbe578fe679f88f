/*
 * Settles the level limit when built and hands it to the TowerManager when applied, if there is
 * one.
 */
namespace Game;

/// <summary>Lets all towers of this battle grow up to a higher level.</summary>
public sealed class MaxTowerLevelModifierBuff : BuffBase
{
    private const int DefaultMaxTowerLevel = 5;

    private readonly int _maxTowerLevel;

    public MaxTowerLevelModifierBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats)
    {
        var level = (int)MathF.Round(ValueAt(floats, 0, absent: DefaultMaxTowerLevel));
        // 7.6 has been rounded to 8 and stays, while 0.4 became 0 and falls back to 5, as negative
        // levels do.
        _maxTowerLevel = level > 0 ? level : DefaultMaxTowerLevel;
        m_extra = [_maxTowerLevel];
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void OnApply()
    {
        base.OnApply();
        TowerManager.Peek?.SetTowerMaxLevel(_maxTowerLevel);
    }
}

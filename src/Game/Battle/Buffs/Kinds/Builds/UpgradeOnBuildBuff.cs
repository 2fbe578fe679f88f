/*
 * Rolls when a tower is built and, on success, lifts it level by level to the goal.
 */
using System.Numerics;

namespace Game;

/// <summary>A new tower may start at a higher level: the chance in percent, and the level.</summary>
public sealed class UpgradeOnBuildBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerBuildComplete
{
    private readonly int _targetLevel = Math.Max((int)MathF.Round(ValueAt(floats, 1, absent: 1)), 1);
    private float _chance = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (_chance <= 0 || !RandomProc(_chance) || TowerManager.Instance.GetTowerByIndex(towerIndex) is not { } tower)
        {
            return;
        }
        // A target of 5 for a kind that ends at level 3 gives a goal of 3.
        var goal = Math.Min(_targetLevel, TowerManager.Instance.GetTowerMaxLevel(tower.m_towerType));
        // Each step needs the settings of the next level, so the climb stops early where there are
        // none.
        while (tower.m_towerLevel < goal && TowerManager.Instance.GetTowerLevelConfig(tower.m_towerType, tower.m_towerLevel + 1) is { } next)
        {
            tower.TowerUpLevel(next);
        }
    }

    /// <summary>
    /// Chances join only for the same target level; a different one returns false, as one buff
    /// holds a single level.
    /// </summary>
    public override bool Merge(BuffBase other) =>
        other is UpgradeOnBuildBuff same && same._targetLevel == _targetLevel && Join(ref _chance, same._chance);
}

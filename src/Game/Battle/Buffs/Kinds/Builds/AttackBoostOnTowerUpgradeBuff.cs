/*
 * Each upgrade to a higher level adds one to a count from which ModifyAttack works out this buff's
 * own share, while the towers get theirs at once through AttackOfAllTowers.
 */
namespace Game;

/// <summary>The hero and all towers hit harder with each level that any tower gains, in percent.</summary>
public sealed class AttackBoostOnTowerUpgradeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerUpgradeComplete, IAttackModifier
{
    private readonly float _attackPerUpgrade = NormalizePercent(floats[0]);
    private int _upgradeCount;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnTowerUpgrade(int towerIndex, int towerID, int tileID, int previousLevel, int newLevel)
    {
        if (newLevel > previousLevel)
        {
            _upgradeCount++;
            // Raise takes percent, not a fraction: a row value of 5 is held as 0.05 and goes out
            // as 5.
            AttackOfAllTowers.Raise(_attackPerUpgrade * 100, ModifierBucketKeyType.AttackBoostOnTowerUpgrade);
        }
    }

    public float ModifyAttack() => Math.Max(_attackPerUpgrade, 0) * _upgradeCount;
}

/*
 * Answers each tower build by asking how many special cells the new tower covers, and adds one
 * gift of type T to that tower for each cell.
 */
using System.Numerics;

namespace Game;

/// <summary>A tower that is built on lucky cells has a T for each of them, in percent.</summary>
public sealed class TowerAttributeModifierOnBuildInSpecialGrid<T>(string explain, BuffTargetType targetType, float[] floats)
    : GivingBuff<T>(explain, targetType, floats), ITowerBuildComplete
    where T : BuffBase, IBuffFactory<T>, new()
{
    private readonly float _modifierPercent = ValueAt(floats, 0);

    /// <summary>
    /// Decided by the type argument: only attack gifts get a source group and a bucket of their
    /// own.
    /// </summary>
    private static bool IsAttack => typeof(T) == typeof(AttackBoostBuff);

    protected override ModifierSourceGroup GiftGroup => IsAttack ? ModifierSourceGroup.SpecialMechanic : ModifierSourceGroup.None;

    protected override ModifierBucketKeyType GiftBucket => IsAttack ? ModifierBucketKeyType.HeroIceSpecialMechanic : ModifierBucketKeyType.None;

    /// <summary>
    /// The index is that of the tower just built, and it need not be the owner of this buff.
    /// </summary>
    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        var cells = TileMapHelper.Instance.GetTowerSpecialTileCount(towerID, worldPos, towerIndex);
        ZyLog.Log(LogModule.Tmp, $"<color=green>tower{towerIndex}增益{cells}次{typeof(T).Name}</color>");
        for (var i = 0; i < cells; i++)
        {
            // Each cell makes a new gift, so two cells at 10 percent add two gifts of 10, not one
            // of 20. No tower at the index means no gift.
            TowerManager.Instance.GetTowerByIndex(towerIndex)?.m_unit.AddBuff(MakeGift(BuffTargetType.Tower, [_modifierPercent]));
        }
    }
}

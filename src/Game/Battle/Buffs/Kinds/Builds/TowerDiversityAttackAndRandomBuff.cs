/*
 * Counts the standing towers of each kind, puts a boost for all towers into force when the first
 * of a kind is built, and takes it back when the last one goes. SetOwnerTransform sees to the
 * first count, and OnBuild and OnDestroy carry it on. Counts and boosts lie in one Kinds object
 * from BattleMemory, so buffs of this sort work on the same numbers.
 */
using System.Numerics;

namespace Game;

/// <summary>All towers hit harder for each kind of tower that stands, in percent.</summary>
public sealed class TowerDiversityAttackAndRandomBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerBuildComplete, ITowerDestroyComplete
{
    private readonly float _attackPercentPerType = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    private static Kinds Shared => BattleMemory.Of<Kinds>();

    public override void SetOwnerTransform(SceneObject? transform)
    {
        base.SetOwnerTransform(transform);
        Shared.CountStanding();
    }

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (_attackPercentPerType <= 0 || TowerManager.Instance.GetTowerByIndex(towerIndex) is not { } tower)
        {
            return;
        }
        var type = tower.m_towerType;
        var before = Shared.Counts.GetValueOrDefault(type);
        Shared.Counts[type] = before + 1;
        // Only a kind's first tower raises a boost: at 5 percent, two towers of one kind and one
        // of another give two boosts of 5. If Raise returns null, nothing is stored to be taken
        // back.
        if (before == 0 && !Shared.Boosts.ContainsKey(type)
            && AttackOfAllTowers.Raise(_attackPercentPerType, ModifierBucketKeyType.AttackBoostOnTowerDiversity) is { } boost)
        {
            Shared.Boosts.Add(type, boost);
        }
    }

    public void OnDestroy(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        var type = TowerManager.Instance.GetTowerTypeByIndex(towerIndex);
        if (!Shared.Counts.TryGetValue(type, out var count))
        {
            return;
        }
        if (count > 1)
        {
            Shared.Counts[type] = count - 1;
            return;
        }
        Shared.Counts.Remove(type);
        // Dropping the entry lets a later tower of this kind raise a new boost. TakeBack needs
        // this very buff, since it finds the towers' copies by its RuntimeID.
        if (Shared.Boosts.Remove(type, out var boost))
        {
            AttackOfAllTowers.TakeBack(boost);
        }
    }

    /// <summary>Which kinds stand, as all buffs of this sort know it together.</summary>
    private sealed class Kinds
    {
        private bool m_isInitialized;

        public Dictionary<TowerType, int> Counts { get; } = [];

        public Dictionary<TowerType, BuffBase> Boosts { get; } = [];

        public void CountStanding()
        {
            // Every buff of this sort that gets an owner comes here, and a second round would
            // count the same towers again.
            if (m_isInitialized)
            {
                return;
            }
            m_isInitialized = true;
            foreach (var tower in TowerManager.Instance.Towers)
            {
                Counts[tower.m_towerType] = Counts.GetValueOrDefault(tower.m_towerType) + 1;
            }
        }
    }
}

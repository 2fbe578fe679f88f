using System.Numerics;

namespace Game;

/// <summary>The hero and all towers hit harder with each tower that is built: the percent (25), and how often at most (25).</summary>
public sealed class AllAttackBoostOnTowerBuildBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerBuildComplete, IAttackModifier
{
    private readonly float _attackPerBuildPercent = ValueAt(floats, 0, absent: 25);
    private readonly int _maxStacks = (int)ValueAt(floats, 1, absent: 25);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    private static Builds Shared => BattleMemory.Of<Builds>();

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (Shared.Count < _maxStacks)
        {
            Shared.Count++;
            AttackOfAllTowers.Raise(_attackPerBuildPercent, ModifierBucketKeyType.AttackBoostOnTowerBuild);
        }
    }

    public float ModifyAttack() => NormalizePercent(Math.Max(_attackPerBuildPercent, 0)) * Shared.Count;

    /// <summary>How many have counted, for all buffs of this sort together.</summary>
    private sealed class Builds
    {
        public int Count { get; set; }
    }
}

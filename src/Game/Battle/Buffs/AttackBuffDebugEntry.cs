namespace Game;

/// <summary>What one buff does to the attack of its owner.</summary>
/// <param name="ContributionType">AttackBase, AttackModifier or AttackFactor.</param>
/// <param name="GroupKey">The group that a modifier counts in; empty for the others.</param>
public readonly record struct AttackBuffDebugEntry(
    string ContributionType, string GroupKey, float Value, BuffCSVID BuffCsvId, string BuffTypeName, ModifierSourceGroup SourceGroup,
    ModifierBucketKeyType BucketKey, int SourceId, int RuntimeId);

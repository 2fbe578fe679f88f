namespace Game;

/// <summary>
/// Takes attack from the towers and the hero around its tower. Its values are the reach in cells beyond the tower itself, and the
/// percent that it takes.
/// </summary>
public sealed class AuraBaseAttackReduction(string explain, BuffTargetType targetType, float[] floats)
    : UpgradeNearbyUnitsBuff(explain, targetType, [floats[0] + 1, -floats[1]])
{
    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.Debuff;
}

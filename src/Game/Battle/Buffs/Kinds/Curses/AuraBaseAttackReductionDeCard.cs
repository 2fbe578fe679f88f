namespace Game;

/// <summary>The card of the tower that takes attack from all around it.</summary>
public sealed class AuraBaseAttackReductionDeCard(string explain, BuffTargetType targetType, float[] floats)
    : CampCardDebuff(explain, targetType, floats, TowerType.AttackReducer);

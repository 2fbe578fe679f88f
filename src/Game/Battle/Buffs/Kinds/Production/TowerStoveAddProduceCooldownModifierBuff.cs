namespace Game;

/// <summary>All stoves bake faster.</summary>
public sealed class TowerStoveAddProduceCooldownModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : StoveBoostBuff(explain, targetType, floats, boost: 10900);

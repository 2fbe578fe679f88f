/*
 * Rolls once for each obstacle it hears is destroyed, and brings one pickaxe card on success.
 */
using System.Numerics;

namespace Game;

/// <summary>Obstacles that are cleared away may hide a pickaxe, with a chance in percent.</summary>
public sealed class PickaxeChanceOnBrokenObstacleBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerDestroyComplete
{
    private readonly float _chance = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnDestroy(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        // The "or" belongs to the pattern and binds before &&, so both sorts of obstacle need the
        // roll, and other towers cause none.
        if (TowerManager.Instance.GetTowerTypeByIndex(towerIndex) is TowerType.Obstacles or TowerType.ObstaclesStone && RandomProc(_chance))
        {
            BringCards((int)ActiveItemID.Pickaxe, 1);
        }
    }
}

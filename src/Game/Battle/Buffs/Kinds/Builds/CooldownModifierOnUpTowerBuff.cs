using System.Numerics;

namespace Game;

/// <summary>
/// Its tower is ready sooner with each level above the first: a value that is not used, the seconds, and the highest level that counts (5).
/// </summary>
public sealed class CooldownModifierOnUpTowerBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ICooldownModifier, ITowerUpgradeComplete, ITowerBuildComplete
{
    private readonly float _reduceCoolDownOnTowerUpgrade = ValueAt(floats, 1);
    private readonly int _towerMaxHandleLevel = (int)ValueAt(floats, 2, absent: 5);
    private int _towerLevel;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyCooldown(float cooldown) => cooldown - _reduceCoolDownOnTowerUpgrade * _towerLevel;

    public void OnTowerUpgrade(int towerIndex, int towerID, int tileID, int previousLevel, int newLevel) => Follow(towerIndex);

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex) => Follow(towerIndex);

    private void Follow(int towerIndex)
    {
        if (m_ownerTransform?.Get<TowerBase>() is { } tower && tower.m_towerIndex == towerIndex)
        {
            _towerLevel = Math.Clamp(tower.m_towerLevel - 1, 0, _towerMaxHandleLevel - 1);
            EventManager.sendEvent(EventName.TowerCDModifier, towerIndex);
        }
    }
}

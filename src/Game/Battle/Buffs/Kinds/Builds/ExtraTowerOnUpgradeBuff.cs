namespace Game;

/// <summary>A tower that grows may bring a card of its kind, with a chance in percent.</summary>
public sealed class ExtraTowerOnUpgradeBuff(string explain, BuffTargetType targetType, float[] floats)
    : GrowingChanceBuff(explain, targetType, floats), ITowerUpgradeComplete
{
    public void OnTowerUpgrade(int towerIndex, int towerID, int tileID, int previousLevel, int newLevel)
    {
        // Each tower has a copy, which answers for it alone.
        if (newLevel > previousLevel && m_ownerTransform?.Get<TowerBase>() is { } tower && tower.m_towerIndex == towerIndex && Succeeds())
        {
            EventManager.sendEvent(EventName.Buff_AddTower, TowerManager.GetTowerID(tower.m_towerType, 1));
        }
    }
}

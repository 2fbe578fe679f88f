namespace Game;

/// <summary>Towers that stand in some way to its own get a T with its values.</summary>
public abstract class TowerNeighbourBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : TowerGivingBuff<T>(explain, targetType, floats)
    where T : BuffBase, IBuffFactory<T>, new()
{
    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.TowerTypeAura;

    /// <summary>What the neighbours get now.</summary>
    protected virtual float[] GiftValues => m_extra;

    /// <summary>Those that stand there already.</summary>
    protected abstract List<TowerBase> FindNeighbours();

    /// <summary>For one that comes later.</summary>
    protected abstract bool IsNeighbour(int towerIndex);

    protected override void OnPlaced()
    {
        ZyLog.Log(LogModule.Tmp, $"<color=red>初始化buff-{typeof(T).Name}--towerIndex</color>{TowerIndex}       runtimeID:{RuntimeID}");
        GiveToNeighbours();
    }

    protected override void OnBuilt(TowerBase tower)
    {
        ZyLog.Log(LogModule.Tmp, $"{TowerIndex}<color=orange>触发塔放置事件</color>{tower.m_towerIndex}    runtimeId:{RuntimeID}");
        if (tower.m_towerIndex == TowerIndex)
        {
            // Only now it has its level and all its other boosts, which may add to the gift.
            GiveAnew();
        }
        else if (IsNeighbour(tower.m_towerIndex))
        {
            ZyLog.Log(LogModule.Tmp, $"<color=green>{TowerIndex}给{tower.m_towerIndex}上buff-{typeof(T).Name}--towerIndex</color>");
            Give(tower.m_unit, BuffTargetType.Tower, GiftValues);
        }
    }

    protected void GiveAnew()
    {
        TakeBackFromTowers();
        if (TowerIndex > 0)
        {
            GiveToNeighbours();
        }
    }

    /// <summary>Its values with what other buffs of its tower add to each of them.</summary>
    protected float[] AddExtras()
    {
        var buffs = TowerManager.Instance.GetTowerByIndex(TowerIndex)?.m_unit?.GetBuffController();
        var extra = buffs?.With<IExtraAttributePercent>().Sum(buff => buff.ExtraModifier(TowerIndex)) ?? 0;
        return Array.ConvertAll(m_extra, value => value + extra);
    }

    private void GiveToNeighbours()
    {
        var values = GiftValues;
        foreach (var tower in FindNeighbours())
        {
            if (tower.m_towerIndex != TowerIndex)
            {
                Give(tower.m_unit, BuffTargetType.Tower, values);
            }
        }
    }
}

namespace Game;

/// <summary>Several cards of a tower at once: the kind, and how many. A row's own tower comes before the kind.</summary>
public sealed class AddTowersBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private readonly int _towerCount = (int)ValueAt(floats, 1, absent: 1);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public override void OnSelect()
    {
        base.OnSelect();
        for (var i = 0; i < _towerCount; i++)
        {
            EventManager.sendEvent(EventName.Buff_AddTower, TowerManager.GetTowerID(m_towerType, 1));
        }
    }

    protected override void Init() => SetTowerType((TowerType)ValueAt(m_extra, 0));
}

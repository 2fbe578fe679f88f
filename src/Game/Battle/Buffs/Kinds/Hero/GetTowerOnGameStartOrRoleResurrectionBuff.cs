namespace Game;

/// <summary>The hero brings cards of a tower when he gets up again: its kind, and how many, to which other buffs of his add.</summary>
public sealed class GetTowerOnGameStartOrRoleResurrectionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IRoleResurrectionTrigger
{
    private readonly int m_produceTowerID = (int)ValueAt(floats, 0);
    private readonly int m_produceBaseCount = (int)ValueAt(floats, 1, absent: 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnRoleResurrection()
    {
        var buffs = RoleManager.Instance.m_unit?.GetBuffController();
        var count = m_produceBaseCount + (buffs?.With<IExtraAttributePercent>().Sum(static buff => (int)buff.ExtraModifier(-1)) ?? 0);
        for (var i = 0; m_produceTowerID != 0 && i < count; i++)
        {
            EventManager.sendEvent(EventName.Buff_AddTower, TowerManager.GetTowerID((TowerType)m_produceTowerID, 1));
        }
    }
}

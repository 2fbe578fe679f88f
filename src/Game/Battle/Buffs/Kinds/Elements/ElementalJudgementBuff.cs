/*
 * Owns one fire buff and one ice buff and keeps at most the one that fits the current element in
 * the tower's buff controller. Each switch takes the old one back before adding the new one, and
 * removal of this buff takes back whatever is left.
 */
namespace Game;

/// <summary>
/// Fire sends weak monsters home at once, ice freezes every one that it hits: the percent of health at which one is weak, and the seconds.
/// </summary>
public sealed class ElementalJudgementBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IElementalistElementSwitch
{
    private const float Always = 100;

    private readonly BuffBase FireBuff = new ExecuteOnLowHealthBuff(explain, BuffTargetType.Tower, [Always, floats[0]]);
    private readonly BuffBase IceBuff = new StunOnAttackBuff(explain, BuffTargetType.Tower, [Always, floats[1]]);
    private ElementalTowerElement _element = ElementalTowerElement.Empty;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void SetInitialElement(ElementalTowerElement element) => SwitchElement(element);

    public void SwitchElement(ElementalTowerElement element)
    {
        // The element starts as Empty, so an initial Empty changes nothing, and a repeated element
        // does not add its buff again.
        if (element == _element)
        {
            return;
        }
        _element = element;
        if (m_ownerTransform?.Get<TowerBase>() is not { } tower)
        {
            ZyLog.LogError(LogModule.Tower, "find tower is null");
            return;
        }
        var buffs = tower.GetBuffController();
        TakeBack(buffs);
        if (element != ElementalTowerElement.Empty)
        {
            buffs.AddBuff(element == ElementalTowerElement.Ice ? IceBuff : FireBuff);
        }
    }

    public override void OnRemove()
    {
        base.OnRemove();
        if (m_ownerTransform?.Get<TowerBase>() is { } tower)
        {
            // The inner buff sits in the tower's controller on its own and would otherwise outlive
            // this one.
            TakeBack(tower.GetBuffController());
        }
    }

    /// <summary>
    /// Compares with the two own instances, not by type, so an execute or stun buff from another
    /// card stays.
    /// </summary>
    private void TakeBack(BuffController buffs) => buffs.RemoveBuffs(buff => buff == FireBuff || buff == IceBuff);
}

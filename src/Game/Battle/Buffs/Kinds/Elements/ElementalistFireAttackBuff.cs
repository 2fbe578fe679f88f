/*
 * Stays on the tower through element changes and only remembers the current element; the bonus is
 * decided each time ModifyAttack is asked.
 */
namespace Game;

/// <summary>More attack while its tower pours fire, in percent.</summary>
public sealed class ElementalistFireAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IElementalistElementSwitch, IAttackModifier
{
    private readonly float _attackModifier = NormalizePercent(floats[0]);
    /// <summary>
    /// Until an element is set this is Empty, so the bonus is 0.
    /// </summary>
    private ElementalTowerElement _element = ElementalTowerElement.Empty;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void SetInitialElement(ElementalTowerElement element) => _element = element;

    public void SwitchElement(ElementalTowerElement element) => _element = element;

    public float ModifyAttack() => _element == ElementalTowerElement.Fire ? _attackModifier : 0;
}

namespace Game;

/// <summary>While its tower pours ice, its slows take a part of the speed that is left, in percent.</summary>
public sealed class ElementalistIceSlowBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IElementalistElementSwitch, ISlowEffectModifier
{
    private readonly float _slowModifier = NormalizePercent(floats[0]);
    private ElementalTowerElement _element = ElementalTowerElement.Empty;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void SetInitialElement(ElementalTowerElement element) => _element = element;

    public void SwitchElement(ElementalTowerElement element) => _element = element;

    public float GetSlowModifier() => _element == ElementalTowerElement.Ice ? _slowModifier : 0;
}

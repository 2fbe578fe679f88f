namespace Game;

/// <summary>The hero's pill shields are stronger, in percent of his full health.</summary>
public sealed class PillShieldAmountBonusBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IPillShieldAmountModifier
{
    private readonly float _extraShieldPercent = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyPillShieldPercent(
        float currentPercent, float basePercent, TowerBase sourceTower, IReadOnlyList<TowerBase> pillTowers) => currentPercent + _extraShieldPercent;
}

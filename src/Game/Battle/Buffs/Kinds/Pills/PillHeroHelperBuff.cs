namespace Game;

/// <summary>A buff of pill towers whose work is done at the hero, by a helper of kind T that he gets as soon as a tower has this.</summary>
public abstract class PillHeroHelperBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats) where T : BuffBase, new()
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (m_ownerTransform?.Get<TowerBase>() is { m_towerType: TowerType.Pill }
            && RoleManager.Instance.m_unit?.GetBuffController() is { } hero && hero.FindBuff<T>() == null)
        {
            T helper = new();
            hero.AddBuff(helper.In(ModifierSourceGroup.SpecialMechanic));
            helper.OnApply();
        }
    }

    /// <summary>For values that count something.</summary>
    protected static int AtLeastOne(float[] values, int index) => Math.Max((int)MathF.Round(ValueAt(values, index, absent: 1)), 1);
}

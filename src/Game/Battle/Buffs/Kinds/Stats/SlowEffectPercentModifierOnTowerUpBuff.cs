namespace Game;

/// <summary>Its slows take a part of the speed that is left, in percent for each of the tower's levels above the first, up to the fifth.</summary>
public sealed class SlowEffectPercentModifierOnTowerUpBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ISlowEffectModifier
{
    private const int MostLevels = 4;

    private readonly float _baseSlowPercentModifier = NormalizePercent(floats[0]);
    private TowerBase? m_tower;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void SetOwnerTransform(SceneObject? transform)
    {
        base.SetOwnerTransform(transform);
        m_tower = transform?.Get<TowerBase>();
    }

    public float GetSlowModifier()
    {
        var modifier = _baseSlowPercentModifier * Math.Clamp((m_tower?.m_towerLevel ?? 1) - 1, 0, MostLevels);
        ZyLog.LogFormat(LogModule.Tmp, "<color=orange>buff减速增强：{0}</color>", modifier);
        return modifier;
    }
}

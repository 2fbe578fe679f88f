namespace Game;

/// <summary>Sometimes a drink is left for the hero: the chance, and the health it brings (20), both in percent.</summary>
public abstract class HealthPotionBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private readonly float _heal = NormalizePercent(ValueAt(floats, 1, absent: 20));
    private float _chance = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    /// <summary>A second pick adds its chance.</summary>
    public override bool Merge(BuffBase other) => other.GetType() == GetType() && Join(ref _chance, ((HealthPotionBuff)other)._chance);

    protected void TryDrop(SceneObject? place)
    {
        if (place != null && RandomProc(_chance))
        {
            PickupItemManager.Instance.Pickup(place.WorldPosition, PickupItemID.HealthPotion, [_heal]);
        }
    }
}

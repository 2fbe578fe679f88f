namespace Game;

/// <summary>Monsters that the hero sends home may leave a drink: the chance, and the health it brings (20), both in percent.</summary>
public sealed class KillToHealthPotionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IKillTrigger
{
    private readonly float _heal = NormalizePercent(ValueAt(floats, 1, absent: 20));
    private float _chance = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnKill(UnitAttributes attacker, UnitAttributes target)
    {
        if (target.OwnerTransform is { } owner && RandomProc(_chance))
        {
            PickupItemManager.Instance.Pickup(owner.WorldPosition, PickupItemID.HealthPotion, [_heal]);
        }
    }

    public override bool Merge(BuffBase other)
    {
        if (other is not KillToHealthPotionBuff same)
        {
            return false;
        }
        _chance += same._chance;
        return true;
    }
}

namespace Game;

/// <summary>More attack for each pickaxe in the player's hand, in percent.</summary>
public sealed class PickaxeHeldAttackBoostBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackModifier
{
    private readonly float _attackPerPickaxe = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyAttack() => _attackPerPickaxe * (GameManager.Peek?.Hand?.CountOf(ActiveItemID.Pickaxe) ?? 0);
}

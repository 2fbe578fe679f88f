namespace Game;

/// <summary>The hero hits harder with weapons of one sort: 1 for near or 2 for far, and the percent.</summary>
public sealed class AttackBoostByWeaponAtkTypeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackModifier
{
    private readonly int _weaponAtkType = (int)ValueAt(floats, 0);
    private readonly float _atkModifier = NormalizePercent(ValueAt(floats, 1));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    // Its text says the sort in words.
    protected override float[] TextValues => m_extra[1..];

    public float ModifyAttack() => ModifyAttackWith(GameData.Instance.CurWeaponAtkType);

    /// <summary>The same outside of a battle, for a weapon of this sort.</summary>
    public float ModifyAttackWith(int weaponAtkType) => weaponAtkType == _weaponAtkType ? _atkModifier : 0;
}

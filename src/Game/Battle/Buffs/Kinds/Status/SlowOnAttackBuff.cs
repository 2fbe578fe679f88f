namespace Game;

/// <summary>Hits slow: the chance and the part of the speed in percent, the seconds, and whether towers of a kind share one slow.</summary>
public sealed class SlowOnAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    /// <summary>The last value: all towers of a kind keep one slow on a monster, not one each.</summary>
    public const float SharedByTowerType = 0;

    private readonly float _procChance = NormalizePercent(floats[0]);
    private readonly float _slowPercent = NormalizePercent(floats[1]);
    private readonly float _duration = Math.Max(floats[2], 0);
    private readonly bool _isShared = ValueAt(floats, 3, absent: 1) != 1;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    // After all that changes the damage.
    public int HandlePriority => -1;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (IsLivingMonster(target) && _duration > 0 && _slowPercent > 0 && RandomProc(_procChance))
        {
            var key = _isShared ? (int)attacker.GetBuffController().TowerType : RuntimeID;
            MoveSpeedDebuff.Apply(target, attacker, _slowPercent, _duration, key);
        }
    }
}

namespace Game;

/// <summary>More attack for each monster it sends home, in percent.</summary>
public sealed class AttackUpOnKill(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IKillTrigger, IAttackModifier
{
    private float _attackModifier = NormalizePercent(floats[0]);
    private int _totalKills;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnKill(UnitAttributes attacker, UnitAttributes target) => _totalKills++;

    public float ModifyAttack() => _attackModifier * _totalKills;

    /// <summary>Two are one with both percents, and what it has counted counts for both.</summary>
    public override bool Merge(BuffBase other)
    {
        if (other is not AttackUpOnKill same)
        {
            return false;
        }
        _attackModifier += same._attackModifier;
        ZyLog.LogFormat(LogModule.Battle, "buff 合并{0}  id :{1}", _attackModifier, RuntimeID);
        return true;
    }
}

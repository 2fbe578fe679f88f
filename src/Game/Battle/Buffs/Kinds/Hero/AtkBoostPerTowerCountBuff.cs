namespace Game;

/// <summary>The hero hits harder for every so many towers on the board: how many, and the percent.</summary>
public sealed class AtkBoostPerTowerCountBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackModifier
{
    private readonly int _towerCountPer = (int)floats[0];
    private readonly float _atkModifier = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyAttack() => _towerCountPer == 0 ? 0 : _atkModifier * (TowerManager.Instance.CountTowers() / _towerCountPer);
}

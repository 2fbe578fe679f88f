namespace Game;

/// <summary>Some tower cards come with a higher level: one after so many others, the chance in percent, and the level.</summary>
public sealed class TowerUpgradeOnProductionPerBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IProductionResultModifier
{
    private readonly int _every = Math.Max((int)ValueAt(floats, 0), 0) + 1;
    private readonly float _percent = NormalizePercent(ValueAt(floats, 1));
    private readonly int _targetLevel = (int)ValueAt(floats, 2, absent: 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void GetProduction(List<int> baseResult, int production)
    {
        if (RandomProc(_percent) && production % _every == 0)
        {
            // The last digit of a card is its level.
            baseResult[0] += _targetLevel - baseResult[0] % 10;
        }
    }
}

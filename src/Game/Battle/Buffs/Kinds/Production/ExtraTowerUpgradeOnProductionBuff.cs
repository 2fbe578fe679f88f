namespace Game;

/// <summary>Some tower cards bring others along: one after so many others, how many it brings, and their level.</summary>
public sealed class ExtraTowerUpgradeOnProductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IProductionResultModifier
{
    private readonly int _every = Math.Max((int)ValueAt(floats, 0), 0) + 1;
    private readonly int _extraCount = (int)ValueAt(floats, 1);
    private readonly int _targetLevel = (int)ValueAt(floats, 2, absent: 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void GetProduction(List<int> baseResult, int production)
    {
        for (var i = 0; production % _every == 0 && i < _extraCount; i++)
        {
            baseResult.Add(TowerManager.GetTowerID(Chance.Rules.OneOf(GameData.Instance.GetUseTowers()), _targetLevel));
        }
    }
}

using System.Numerics;

namespace Game;

/// <summary>
/// Towers of a kind may leave cards when they go: which kind (stones stand for all obstacles), the chance in percent, how many cards,
/// and which.
/// </summary>
public sealed class TowerCardOnBrokenTowerBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerDestroyComplete
{
    private readonly TowerType _brokenTowerId = (TowerType)(int)floats[0];
    private readonly float _chance = NormalizePercent(ValueAt(floats, 1));
    private readonly int _cardCount = (int)ValueAt(floats, 2);
    private readonly int _cardType = (int)ValueAt(floats, 3);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnDestroy(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        var type = TowerManager.Instance.GetTowerTypeByIndex(towerIndex);
        var isMeant = type == _brokenTowerId || (type == TowerType.Obstacles && _brokenTowerId == TowerType.ObstaclesStone);
        if (isMeant && RandomProc(_chance))
        {
            BringCards(_cardType, _cardCount);
        }
    }
}

using System.Numerics;

namespace Game;

/// <summary>Grows with each other tower of its kind that hangs together with its own, in percent.</summary>
public abstract class LinkedTowersBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerBuildComplete, ITowerDestroyAfterComplete
{
    private readonly float _modifier = NormalizePercent(ValueAt(floats, 0));
    private int _towerIndex = -1;
    private int _adjacentCount;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    protected float Bonus => _modifier * Math.Max(_adjacentCount - 1, 0);

    public override void SetOwnerTransform(SceneObject? transform)
    {
        base.SetOwnerTransform(transform);
        // A new tower gets its buffs before it knows its number; its cells know it already.
        if (transform.IsAlive())
        {
            _towerIndex = TileMapHelper.Instance.GetTileGridStruct(transform.WorldPosition).TowerIndex;
            Count();
        }
    }

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (_towerIndex < 0)
        {
            ZyLog.LogError(LogModule.Battle, $"_tower index is err :{RuntimeID}");
        }
        else if (m_towerType != TowerType.Empty && TowerManager.Instance.GetTowerTypeByIndex(towerIndex) == m_towerType)
        {
            Count();
        }
    }

    public void OnDestroyAfter(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        if (TowerManager.TypeOf(towerID) == m_towerType)
        {
            Count();
        }
    }

    private void Count() => _adjacentCount = TowerManager.Instance.GetLinkedTowerCount(_towerIndex);
}

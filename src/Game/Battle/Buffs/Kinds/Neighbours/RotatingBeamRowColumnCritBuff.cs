/*
 * Adds critical chance and critical damage to a tower by the position of the RotatingBeam towers.
 * Builds and removals only mark the result as old; the next call of ModifyCrit or ModifyCritDamage
 * counts once for both values, and later calls reuse them.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// Carousels in its rows make critical hits likelier, those in its columns make them harder: the percent for each, its own included,
/// and the most of it, first for the chance and then for the damage.
/// </summary>
public sealed class RotatingBeamRowColumnCritBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ICriticalModifier, ICriticalDamageModifier, ITowerBuildComplete, ITowerDestroyAfterComplete
{
    private readonly float _ratePerTower = NormalizePercent(ValueAt(floats, 0));
    private readonly float _rateMax = NormalizePercent(ValueAt(floats, 1));
    private readonly float _dmgPerTower = NormalizePercent(ValueAt(floats, 2));
    private readonly float _dmgMax = NormalizePercent(ValueAt(floats, 3));
    /// <summary>
    /// True from the start, so that the first read counts.
    /// </summary>
    private bool _dirty = true;
    private float _critRate;
    private float _critDmg;

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex) => _dirty = true;

    public void OnDestroyAfter(int towerID, Vector2 worldPos, int towerIndex, int sourceId) => _dirty = true;

    public float ModifyCrit()
    {
        Recompute();
        return _critRate;
    }

    public float ModifyCritDamage()
    {
        Recompute();
        return _critDmg;
    }

    private void Recompute()
    {
        if (!_dirty)
        {
            return;
        }
        _dirty = false;
        (_critRate, _critDmg) = (0, 0);
        // Without a living tower as owner both bonuses are zero, and they are counted again after
        // the next build or removal.
        if (!m_ownerTransform.IsAlive() || m_ownerTransform.Get<TowerBase>() == null)
        {
            return;
        }
        var own = CellOf(m_ownerTransform);
        var (row, column) = (0, 0);
        foreach (var tower in TowerManager.Instance.GetTowers(TowerType.RotatingBeam))
        {
            var cell = CellOf(tower.Object);
            // A row here is three cells high, and a column three cells wide. Seen from (5, 5), a
            // tower at (9, 6) counts for the chance only, and one at (6, 6) for both.
            row += Math.Abs(cell.Y - own.Y) <= 1 ? 1 : 0;
            column += Math.Abs(cell.X - own.X) <= 1 ? 1 : 0;
        }
        // With 0.05 for each tower and a limit of 0.2, three towers give 0.15, and five stop at
        // 0.2.
        _critRate = Math.Min(_ratePerTower * row, _rateMax);
        _critDmg = Math.Min(_dmgPerTower * column, _dmgMax);
    }

    private static (int X, int Y) CellOf(SceneObject tower) => TileMapHelper.Instance.WorldPositionToGridIndex(tower.WorldPosition);
}

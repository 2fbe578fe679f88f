using System.Numerics;

namespace Game;

/// <summary>
/// Two of them in one row or column stretch a thread between them, which strikes whoever touches it. Each holds one thread at most, and
/// keeps it as long as it reaches.
/// </summary>
public sealed class TowerElectricGrid : TowerBase
{
    private const float kMinConnectDist = 3;
    private const float kMaxConnectDist = 10;

    /// <summary>How crooked a line may be, and how much longer or shorter.</summary>
    private const float kAxisTolerance = 0.15f;

    /// <summary>Factor on the damage, warning and striking width in cells, seconds to charge.</summary>
    private static readonly float[] s_line = [0.6f, 1.5f, 2, 0.5f];

    /// <summary>How far a partner would be in each direction; 0 where there is none.</summary>
    public readonly record struct ConnectPreview(float Up, float Down, float Left, float Right)
    {
        public bool Any => Up + Down + Left + Right > 0;
    }

    // In the order in which they were built.
    private static readonly List<TowerElectricGrid> s_all = [];

    private TowerElectricGrid? m_partner;

    // The older one of a pair has it.
    private BulletElectricGrid? m_line;

    private float MaxConnectDist => kMaxConnectDist + GetBuffController().GetConnectionRangeBonus();

    /// <summary>Forgets those of a battle that was left without its end.</summary>
    public static void ResetGlobalState() => s_all.Clear();

    /// <summary>To whom one built there would be tied, of those who are free.</summary>
    public static ConnectPreview GetConnectPreview(Vector2 center)
    {
        var nearest = Vector2.Zero;
        foreach (var tower in s_all)
        {
            var way = tower.Object.WorldPosition - center;
            if (tower.m_partner == null && IsInLine(way, tower.MaxConnectDist)
                && (nearest == Vector2.Zero || way.LengthSquared() < nearest.LengthSquared()))
            {
                nearest = way;
            }
        }
        return MathF.Abs(nearest.X) > MathF.Abs(nearest.Y)
            ? new ConnectPreview(0, 0, Math.Max(0, -nearest.X), Math.Max(0, nearest.X))
            : new ConnectPreview(Math.Max(0, nearest.Y), Math.Max(0, -nearest.Y), 0, 0);
    }

    /// <summary>Its thread begins or ceases to strike.</summary>
    public void SetGridEffect(BulletElectricGrid? line, bool intense)
    {
        if (intense && !IsAttacking)
        {
            PlayAttackAnimation();
        }
    }

    protected override void TowerInit()
    {
        s_all.Add(this);
        RepairAll();
    }

    protected override bool CheckTransitionToAttacking() => false;

    /// <summary>It may reach farther now.</summary>
    protected override void OnSelectGameBuff(BuffBase buff)
    {
        base.OnSelectGameBuff(buff);
        RepairAll();
    }

    protected override void OnTowerDestroyed(TowerDestroyReason reason)
    {
        Leave();
        RepairAll();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Leave();
    }

    /// <summary>Cuts what has become too long, then ties free ones together, the nearest first.</summary>
    private static void RepairAll()
    {
        foreach (var tower in s_all)
        {
            if (tower.m_partner is { } partner && !(tower.CanPairWith(partner) && partner.CanPairWith(tower)))
            {
                tower.Break();
            }
        }
        while (FindNearestPair() is var (one, other))
        {
            one.Establish(other);
        }
    }

    private static (TowerElectricGrid, TowerElectricGrid)? FindNearestPair()
    {
        (TowerElectricGrid, TowerElectricGrid)? best = null;
        var shortest = float.MaxValue;
        for (var i = 0; i < s_all.Count; i++)
        {
            for (var j = i + 1; j < s_all.Count; j++)
            {
                var (one, other) = (s_all[i], s_all[j]);
                var distance = Vector2.Distance(one.Object.WorldPosition, other.Object.WorldPosition);
                if (one.m_partner == null && other.m_partner == null && distance < shortest && one.CanPairWith(other) && other.CanPairWith(one))
                {
                    (best, shortest) = ((one, other), distance);
                }
            }
        }
        return best;
    }

    private static bool IsInLine(Vector2 way, float reach)
    {
        var (across, along) = (Math.Min(Math.Abs(way.X), Math.Abs(way.Y)), Math.Max(Math.Abs(way.X), Math.Abs(way.Y)));
        return across <= kAxisTolerance && along >= kMinConnectDist - kAxisTolerance && along <= reach + kAxisTolerance;
    }

    private bool CanPairWith(TowerElectricGrid other) => IsInLine(other.Object.WorldPosition - Object.WorldPosition, MaxConnectDist);

    /// <param name="other">The younger one.</param>
    private void Establish(TowerElectricGrid other)
    {
        (m_partner, other.m_partner) = (other, this);
        m_line = BulletManager.Instance.ProductedBullet(Object.WorldPosition, m_towerData.BulletId, m_unit, s_line) as BulletElectricGrid;
        m_line?.SetupGrid(this, other);
        ZyLog.Log(LogModule.Tower, $"{LogName} [ElectricGrid] 建立连接线 -> partnerIndex={other.m_towerIndex}");
    }

    private void Leave()
    {
        s_all.Remove(this);
        Break();
    }

    private void Break()
    {
        if (m_partner is not { } partner)
        {
            return;
        }
        (m_partner, partner.m_partner) = (null, null);
        (m_line ?? partner.m_line)?.ReleaseLine();
        (m_line, partner.m_line) = (null, null);
    }
}

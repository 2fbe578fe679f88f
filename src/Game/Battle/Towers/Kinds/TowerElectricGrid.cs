using System.Numerics;

namespace Game;

/// <summary>
/// Two of them in one row or column stretch a thread between them, which strikes whoever touches it. They keep it as long as it reaches.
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

    public enum ElectricConnectMode
    {
        /// <summary>Each holds one thread at most.</summary>
        Single = 0,

        /// <summary>Each is tied to its nearest neighbour in every direction.</summary>
        Multi = 1,
    }

    // In the order in which they were built.
    private static readonly List<TowerElectricGrid> s_all = [];

    // The thread to each partner; the older one of a pair has it.
    private readonly Dictionary<TowerElectricGrid, BulletElectricGrid?> m_links = [];

    public static ElectricConnectMode ConnectMode { get; private set; }

    private float MaxConnectDist => kMaxConnectDist + GetBuffController().GetConnectionRangeBonus();

    /// <summary>Forgets those of a battle that was left without its end.</summary>
    public static void ResetGlobalState()
    {
        s_all.Clear();
        ConnectMode = ElectricConnectMode.Single;
    }

    public static void SetConnectMode(ElectricConnectMode mode)
    {
        if (mode != ConnectMode)
        {
            s_all.ForEach(static tower => tower.BreakAllLinks());
            ConnectMode = mode;
            RepairAll();
        }
    }

    /// <summary>To whom one built there would be tied.</summary>
    public static ConnectPreview GetConnectPreview(Vector2 center)
    {
        Span<float> sides = stackalloc float[4];
        foreach (var tower in s_all)
        {
            var way = tower.Object.WorldPosition - center;
            if (IsInLine(way, tower.MaxConnectDist) && (ConnectMode == ElectricConnectMode.Multi || tower.m_links.Count == 0))
            {
                ref var nearest = ref sides[SideOf(way)];
                nearest = nearest == 0 ? LengthOf(way) : Math.Min(nearest, LengthOf(way));
            }
        }
        if (ConnectMode == ElectricConnectMode.Single)
        {
            KeepShortest(sides);
        }
        return new ConnectPreview(sides[0], sides[1], sides[2], sides[3]);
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

    private static void KeepShortest(Span<float> sides)
    {
        var shortest = 0f;
        foreach (var side in sides)
        {
            shortest = side > 0 && (shortest == 0 || side < shortest) ? side : shortest;
        }
        var kept = sides.IndexOf(shortest);
        sides.Clear();
        sides[kept] = shortest;
    }

    /// <summary>Cuts what has become too long, then ties together whom the mode allows, the nearest first.</summary>
    private static void RepairAll()
    {
        foreach (var tower in s_all)
        {
            foreach (var partner in tower.m_links.Keys.ToArray())
            {
                if (!Suit(tower, partner))
                {
                    tower.Break(partner);
                }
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
                if (distance < shortest && MayTie(one, other))
                {
                    (best, shortest) = ((one, other), distance);
                }
            }
        }
        return best;
    }

    // A single thread comes from the older one, so only that one has to reach, as the preview of a new tower shows it.
    private static bool MayTie(TowerElectricGrid older, TowerElectricGrid other) => ConnectMode == ElectricConnectMode.Single
        ? older.m_links.Count + other.m_links.Count == 0 && older.CanPairWith(other)
        : !older.m_links.ContainsKey(other) && Suit(older, other);

    private static bool Suit(TowerElectricGrid one, TowerElectricGrid other) => ConnectMode == ElectricConnectMode.Single
        ? one.CanPairWith(other) && other.CanPairWith(one)
        : one.FindNeighbour(other) == other && other.FindNeighbour(one) == one;

    private static bool IsInLine(Vector2 way, float reach)
    {
        var across = Math.Min(Math.Abs(way.X), Math.Abs(way.Y));
        return across <= kAxisTolerance && LengthOf(way) is var along && along >= kMinConnectDist - kAxisTolerance && along <= reach + kAxisTolerance;
    }

    private static float LengthOf(Vector2 way) => Math.Max(Math.Abs(way.X), Math.Abs(way.Y));

    /// <summary>Up, down, left or right, as in <see cref="ConnectPreview"/>.</summary>
    private static int SideOf(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y) ? way.X < 0 ? 2 : 3 : way.Y > 0 ? 0 : 1;

    private Vector2 WayTo(TowerElectricGrid other) => other.Object.WorldPosition - Object.WorldPosition;

    private bool CanPairWith(TowerElectricGrid other) => IsInLine(WayTo(other), MaxConnectDist);

    /// <summary>The nearest one that it reaches in the direction of another.</summary>
    private TowerElectricGrid? FindNeighbour(TowerElectricGrid other)
    {
        var side = SideOf(WayTo(other));
        return s_all.Where(tower => CanPairWith(tower) && SideOf(WayTo(tower)) == side).MinBy(tower => LengthOf(WayTo(tower)));
    }

    /// <param name="other">The younger one.</param>
    private void Establish(TowerElectricGrid other)
    {
        var line = BulletManager.Instance.ProductedBullet(Object.WorldPosition, m_towerData.BulletId, m_unit, s_line) as BulletElectricGrid;
        (m_links[other], other.m_links[this]) = (line, null);
        if (line == null)
        {
            ZyLog.LogError(LogModule.Tower, $"{LogName} [ElectricGrid] 子弹预制体缺少 BulletElectricGrid 组件，bulletId={m_towerData.BulletId}");
            return;
        }
        line.SetupGrid(this, other);
        ZyLog.Log(LogModule.Tower, $"{LogName} [ElectricGrid] 建立连接线 -> partnerIndex={other.m_towerIndex}");
    }

    private void Leave()
    {
        s_all.Remove(this);
        BreakAllLinks();
    }

    private void BreakAllLinks()
    {
        foreach (var partner in m_links.Keys.ToArray())
        {
            Break(partner);
        }
    }

    private void Break(TowerElectricGrid partner)
    {
        m_links.Remove(partner, out var line);
        partner.m_links.Remove(this, out var other);
        (line ?? other)?.ReleaseLine();
    }
}

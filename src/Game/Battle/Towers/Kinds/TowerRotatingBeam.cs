/*
 * Keeps as many pillars as PillarCount asks for and spaces them evenly around the tower. Work
 * compares the numbers on each call and has RefreshPillarLayout add, remove and realign them when
 * they differ. The tower itself never goes into its attack.
 */
namespace Game;

/// <summary>Keeps strings of lanterns turning around it, evenly spread, as many as it has shots.</summary>
public sealed class TowerRotatingBeam : TowerBase
{
    private const float m_baseRotatePeriod = 6;
    private const float FullTurn = 360;

    /// <summary>For developers: so many strings, however many shots it has.</summary>
    [Authored] private int m_debugPillarCount;

    private readonly List<BulletRotatingPillar> m_pillars = [];

    private int PillarCount => m_debugPillarCount > 0 ? m_debugPillarCount : m_unit.ProjectileCount;

    protected override bool CheckTransitionToAttacking() => false;

    protected override void Work(float seconds)
    {
        base.Work(seconds);
        if (m_pillars.Count != PillarCount)
        {
            RefreshPillarLayout();
        }
    }

    protected override void OnTowerDestroyed(TowerDestroyReason reason) => DespawnAllPillars();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DespawnAllPillars();
    }

    /// <summary>The first one goes on from where it is.</summary>
    private void RefreshPillarLayout()
    {
        // Read before any pillar goes, so that the ring does not jump. Surplus ones leave from the
        // end, which spares the first.
        var start = m_pillars is [var first, ..] ? first.CurrentAngle : 0;
        while (m_pillars.Count > PillarCount)
        {
            m_pillars[^1].DespawnPillar();
            m_pillars.RemoveAt(m_pillars.Count - 1);
        }
        while (m_pillars.Count < PillarCount)
        {
            // The tower's BulletId must name a rotating pillar; the cast throws on any other kind
            // of bullet.
            m_pillars.Add((BulletRotatingPillar)BulletManager.Instance.ProductedBullet(Object.WorldPosition, m_towerData.BulletId, m_unit)!);
        }
        for (var i = 0; i < m_pillars.Count; i++)
        {
            // With the first at 90 degrees and three pillars, they are set to 90, 210 and 330. An
            // attack interval of 0.5 is passed on as 2.
            m_pillars[i].SetupPillar(Object, start + FullTurn / m_pillars.Count * i, 1 / m_towerData.AttackInterval, m_baseRotatePeriod, true);
        }
    }

    /// <summary>
    /// Reached from both ways of going away; the cleared list makes a second call harmless.
    /// </summary>
    private void DespawnAllPillars()
    {
        m_pillars.ForEach(static pillar => pillar.DespawnPillar());
        m_pillars.Clear();
    }
}

namespace Game;

/// <summary>Gives a T to all towers around its own: how far in cells, then the values of T.</summary>
public sealed class NearbyTowerBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : TowerNeighbourBuff<T>(explain, targetType, floats)
    where T : BuffBase, IBuffFactory<T>, new()
{
    private readonly float m_radius = floats[0];
    private readonly float[] m_floats = floats[1..];

    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.None;

    protected override float[] GiftValues => m_floats;

    protected override List<TowerBase> FindNeighbours() => TowerManager.Instance.GetTowerListWithinRange(Center, m_radius);

    protected override bool IsNeighbour(int towerIndex) => TowerManager.Instance.IsNearby(TowerIndex, towerIndex, m_radius);
}

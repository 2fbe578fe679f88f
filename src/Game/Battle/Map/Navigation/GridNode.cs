using System.Numerics;

namespace Game;

/// <summary>A cell of the flow field as the developers' overlay shows it.</summary>
public readonly record struct GridNode(GridType m_state, Vector2 m_direction, float m_obstacleDistance);

using System.Numerics;

namespace Game;

/// <summary>Drops two clouds beside it, whether somebody is there or not.</summary>
public sealed class TowerRadiant : TowerBase
{
    /// <summary>Of a cloud as its template draws it, in cells.</summary>
    public const float CloudRadius = 1.1f;

    /// <summary>Where clouds come up, from its middle; each time a little beside.</summary>
    public static readonly Vector2[] Corners = [new(-2.18f, 1.2f), new(2.2f, 1.1f), new(-1.8f, -2.2f), new(1.82f, -2.1f)];

    // Each time one of these pairs of places.
    private static readonly (Vector2 First, Vector2 Second)[] m_bulletOffset =
    [
        (new(-2.18f, 1.21f), new(2.19f, 0.82f)),
        (new(-2.16f, 1.18f), new(1.82f, -2.21f)),
        (new(-1.81f, -2.19f), new(2.21f, 1.17f)),
        (new(-1.79f, -2.22f), new(1.83f, -1.82f)),
        (new(-2.21f, 1.19f), new(-1.82f, -2.17f)),
        (new(2.18f, 1.22f), new(1.81f, -2.18f)),
    ];

    protected override bool CheckTransitionToAttacking() => IsAttackInterval();

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        var (first, second) = Chance.Rules.OneOf(m_bulletOffset);
        FireAtPlace(Object.WorldPosition + first);
        FireAtPlace(Object.WorldPosition + second);
    }
}

/*
 * Moves an enemy shot along its direction each step, then attacks the heroes whose colliders its
 * shape meets and who pass the target check, until a hit has ended it.
 */
namespace Game;

/// <summary>Flies straight to where the hero stood. He can step aside.</summary>
public sealed class BulletEnemyAir : EnemyBulletBase
{
    private readonly List<Collider> m_met = [];

    protected override void BulletMove()
    {
        Object.WorldPosition += m_direction * (m_moveSpeed * Clock.Step);
        m_met.Clear();
        World.Colliders.Find(m_collider!.Shape, GameData.RoleMask, m_met);
        foreach (var collider in m_met)
        {
            if (!IsDead && collider.Object.GetAbove<RoleBase>() is { } hero && CheckTarget(hero))
            {
                Attack(hero);
            }
        }
    }
}

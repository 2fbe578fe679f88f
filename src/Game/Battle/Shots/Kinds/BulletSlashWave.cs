/*
 * Moves as its base class does, then after each step deals a share of its damage to monsters
 * beside the strip it sweeps.
 */
namespace Game;

/// <summary>The sword's wave. Where its owner splashes, it also wets those who stand beside its way.</summary>
public sealed class BulletSlashWave : BulletRollingLog
{
    protected override void BulletMove()
    {
        base.BulletMove();
        if (!IsDead && m_splashRange > 0 && m_splashPercent > 0)
        {
            ResolveWaveSplash();
        }
    }

    private void ResolveWaveSplash()
    {
        var halfWidth = ((BoxCollider)m_collider!).Size.X * Math.Abs(Object.WorldScale.X) / 2;
        foreach (var monster in Overlap(m_splashRange))
        {
            var apart = monster.Object.WorldPosition - Object.WorldPosition;
            // The cross product with the direction gives the sideways distance, if that direction
            // has length one: direction (0, 1) and apart (2, 5) give 2, however far ahead the
            // monster is.
            var fromItsWay = Math.Abs(m_direction.Y * apart.X - m_direction.X * apart.Y);
            if (fromItsWay <= halfWidth || !TryResolveTarget(monster))
            {
                continue;
            }
            var damage = Reckon(monster.GetUnit());
            damage.Amount *= m_splashPercent;
            monster.TakeDamage(m_unit, damage);
        }
    }
}

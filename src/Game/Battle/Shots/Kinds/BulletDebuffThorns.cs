/*
 * Falls straight down from where it was fired to the height of its target point. SetTarget fixes
 * that height and the life, so it has to come before the first move. Each BulletMove searches the
 * stretch it is about to fall, and either stops at a living hero and calls Attack, or falls on and
 * ends at the bottom.
 */
using System.Numerics;

namespace Game;

/// <summary>Falls down the board and takes a part of the hero's health when it meets him. He can neither dodge nor be hit critically.</summary>
public sealed class BulletDebuffThorns : BulletBase
{
    private readonly List<Encounter> m_met = [];
    private float m_damageRatio;
    private float m_endY;

    /// <param name="floats">The part of his health.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        // Whatever makes the hero's own shots faster.
        m_moveSpeed = m_config.MoveSpeed;
        m_damageRatio = floats is [var ratio, ..] ? Math.Max(ratio, 0) : 0;
    }

    public override void SetTarget(SceneObject? target, Vector2 targetPos)
    {
        var start = Object.WorldPosition;
        base.SetTarget(null, start - Vector2.UnitY);
        m_endY = targetPos.Y;
        // The time of the fall and a second to spare: 8 down at speed 4 gives 3 seconds.
        m_timeLife = Math.Max(0, start.Y - m_endY) / m_moveSpeed + 1;
    }

    public override void Attack(IDamageable target)
    {
        var hero = target.GetUnit();
        // A debuff modifier of 0.2 and a reduction of 0.3 give 1.2 * 0.7 = 0.84; with a ratio of
        // 0.1 he loses 8.4% of his full health.
        var taken = Math.Max(0, 1 + hero.GetDebuffController().GetDamageModifier(null)) * Math.Max(0, 1 - hero.DamageReduction);
        var amount = hero.MaxHealthBig * (m_damageRatio * taken);
        target.TakeDamage(null, new DamageStruct(amount, false, UnitType.Other, AbnormalState.None, -Vector2.UnitY));
        OnDead();
    }

    protected override void SetScale(float size) => base.SetScale(1);

    protected override void BulletMove()
    {
        if (Clock.Step <= 0)
        {
            return;
        }
        // The last step is cut short, so that it ends at the bottom and not below it.
        var step = Math.Min(m_moveSpeed * Clock.Step, Object.WorldPosition.Y - m_endY);
        m_met.Clear();
        // Searching the whole step keeps a fast fall from jumping over him.
        World.Colliders.FindAlong(m_collider!.Shape, new Vector2(0, -step), GameData.RoleMask, m_met);
        foreach (var (collider, distance) in m_met)
        {
            if (collider.Object.GetAbove<RoleBase>() is { } hero && hero.GetUnit() is { } unit && !unit.IsDead())
            {
                // Goes only as far as the contact, so that its end is seen there.
                Object.WorldPosition -= new Vector2(0, distance);
                Attack(hero);
                return;
            }
        }
        Object.WorldPosition -= new Vector2(0, step);
        if (Object.WorldPosition.Y <= m_endY)
        {
            OnDead();
        }
    }
}

using System.Numerics;

namespace Game;

/// <summary>Breathes fire to the side with more enemies; with a second flame to both sides.</summary>
public sealed class TowerFlamethrowing : TowerBase
{
    private const float FlameDistance = 3;

    /// <summary>So far the flame burns. Boosts don't let him breathe at those behind it.</summary>
    private const float FlameEnd = 4.6f;

    private static readonly Vector2 m_offset = new(0, 0.2f);

    // Left or right.
    private int m_side = -1;

    private Vector2 Mouth => Object.WorldPosition + m_offset;

    protected override ReadOnlySpan<Collider> FindAround() =>
        FindEnemies(Shape.Box(Mouth, new Vector2(2 * Math.Min(m_unit.AttackRange, FlameEnd), m_towerData.Size.Y)));

    protected override void EnterAttack()
    {
        Turn();
        base.EnterAttack();
    }

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        // They may have run past it since it drew breath.
        Turn();
        Burn(m_side);
        if (m_unit.ProjectileCount > 1)
        {
            Burn(-m_side);
        }
    }

    protected override void OnTowerUpLevel(int oldLv, int newLv, CsvTower newConfig) => LookAside();

    private void Burn(int side) => FireAtPlace(Mouth + new Vector2(side * FlameDistance, 0));

    private void Turn()
    {
        if (m_unit.ProjectileCount > 1)
        {
            return;
        }
        var balance = 0;
        foreach (var enemy in SelectTargets(int.MaxValue))
        {
            balance += enemy.Object.WorldPosition.X > Object.WorldPosition.X ? 1 : -1;
        }
        m_side = balance == 0 ? m_side : Math.Sign(balance);
        LookAside();
    }

    // It is drawn looking to the left.
    private void LookAside() => Body.Scale = new Vector2(-m_side, 1);
}

using System.Numerics;

namespace Game;

/// <summary>A cold field that hits everybody once who comes into it. Buffs that look at whole areas only see the first group.</summary>
public sealed class BulletColdness : BulletBase
{
    private const float LifeInAttacks = 0.5f;

    private bool isFirstHit;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = attacker.AttackInterval * LifeInAttacks;
        m_autoDestroy = false;
        isFirstHit = true;
    }

    /// <summary>As far as its tower reaches.</summary>
    protected override void SetScale(float size) => Object.Scale = new Vector2(m_unit.AttackRange / ((CircleCollider)m_collider!).Radius);

    protected override void BulletDotMove() => AttackNew();

    protected override void OnAoeHit(List<UnitAttributes> targets)
    {
        if (isFirstHit)
        {
            isFirstHit = false;
            base.OnAoeHit(targets);
        }
    }
}

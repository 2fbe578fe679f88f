/*
 * Sizes its collider and its picture by the sender's range at each firing; from then on each
 * update strikes whatever OverlapCircle finds.
 */
using System.Numerics;

namespace Game;

/// <summary>Rains on a strip that is as long as its sender shoots.</summary>
public sealed class BulletArrows : BulletBase
{
    private const float LeastHeight = 3;
    private const float FarRange = 2;
    private const float FarStretch = 1.3f;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        var strip = (BoxCollider)m_collider!;
        // Only the length follows the range: 1.5 gives 4.5, while the authored width stays.
        strip.Size = strip.Size with { Y = attacker.ProjectileRange + LeastHeight };
        m_body!.Scale = new Vector2(1, attacker.ProjectileRange >= FarRange ? FarStretch : 1);
    }

    protected override void BulletDotMove() => AttackAoe(OverlapCircle());
}

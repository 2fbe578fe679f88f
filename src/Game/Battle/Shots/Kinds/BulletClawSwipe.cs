/*
 * Leaves the timing to its clip: moving does nothing, and each attack event strikes whoever
 * OverlapCircle finds at that moment.
 */
using System.Numerics;

namespace Game;

/// <summary>Scratches everybody inside each time its clip says so.</summary>
public sealed class BulletClawSwipe : BulletBase
{
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        // One clip may strike several times.
        m_autoDestroy = false;
    }

    protected override void BulletDotMove()
    {
    }

    protected override void OnAttackEvent(int hitIndex) => AttackAoe(OverlapCircle());
}

using System.Numerics;

namespace Game;

/// <summary>Bursts where its target is, or was when it was last seen.</summary>
public class BulletCakeSpit : BulletBase
{
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        // It always gets there.
        m_projectileRange = 0;
    }

    protected override void BulletMove()
    {
        if (FlyToLastPlace())
        {
            AttackAoe(OverlapCircle());
        }
    }
}

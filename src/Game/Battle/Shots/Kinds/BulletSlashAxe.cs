using System.Numerics;

namespace Game;

/// <summary>Swings round its owner and hits the target once; one with an area hits everybody as soon as the target is in it.</summary>
public sealed class BulletSlashAxe : BulletBase
{
    private bool m_hasHit;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_autoDestroy = m_hasHit = false;
    }

    public override void SetTarget(SceneObject? target, Vector2 targetPos) => Aim(target, targetPos);

    protected override void BulletDotMove()
    {
        if (!m_hasHit && CheckTarget(m_targetMonster) && (!HitsArea || OverlapAoe().Contains(m_targetMonster)))
        {
            m_hasHit = true;
            Attack(m_targetMonster);
        }
    }
}

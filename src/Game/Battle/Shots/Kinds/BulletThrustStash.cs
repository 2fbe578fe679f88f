using System.Numerics;

namespace Game;

/// <summary>A stab: it stands before its owner, towards the target, as long as its clip lasts.</summary>
public sealed class BulletThrustStash : BulletBase
{
    private const float Reach = 3;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_autoDestroy = false;
    }

    public override void SetTarget(SceneObject? target, Vector2 targetPos)
    {
        Aim(target, targetPos);
        Object.WorldPosition += m_direction * Reach;
    }

    protected override void BulletDotMove() => AttackNew();
}

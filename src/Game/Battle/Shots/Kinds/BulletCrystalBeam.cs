using System.Numerics;

namespace Game;

/// <summary>A ray from the tower towards its target. Everybody on it is hit once while it shines.</summary>
public sealed class BulletCrystalBeam : BulletBase
{
    private const float LongestShine = 1;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = LongestShine;
        m_autoDestroy = false;
    }

    public override void SetTarget(SceneObject? target, Vector2 targetPos) => Aim(target, targetPos);

    protected override void BulletDotMove() => AttackNew();
}

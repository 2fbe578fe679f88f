using System.Numerics;

namespace Game;

/// <summary>With luck it goes through: then it looks for the next one after each hit, until its range or its time is over.</summary>
public sealed class BulletSniper : BulletBase
{
    /// <param name="floats">Whether it goes through, where that is decided already.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        if (floats is [var pierces, ..] ? pierces > 0 : attacker.GetBuffController().GetProjectilePierceChance())
        {
            SetRuntimeAttackShape(BulletAttackShape.Pierce);
            m_autoDestroy = false;
        }
    }
}

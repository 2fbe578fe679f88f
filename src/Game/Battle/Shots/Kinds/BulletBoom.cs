using System.Numerics;

namespace Game;

/// <summary>A bomb or a meteor: always as large as it is, and the thrower's hit triggers have no part in it.</summary>
public sealed class BulletBoom : BulletCannonball
{
    private float m_damageMultiplier;

    /// <param name="floats">A factor on the damage.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_damageMultiplier = floats is [not 0 and var factor, ..] ? factor : 1;
    }

    protected override void SetScale(float size)
    {
    }

    protected override void StrikeInArea(MonsterBase monster, UnitAttributes defender) =>
        Strike(monster, defender, BuildAoeDamageContext(m_damageMultiplier), withTriggers: false);
}

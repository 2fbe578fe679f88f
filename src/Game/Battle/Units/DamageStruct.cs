using System.Numerics;

namespace Game;

/// <summary>One hit. The attacker's hit triggers may change it before the target takes it.</summary>
public struct DamageStruct(BigNumber amount, bool isCritical, UnitType damageSource, AbnormalState cause, Vector2 impactDirection)
{
    public BigNumber Amount = amount;
    public bool IsCritical = isCritical;
    public readonly UnitType DamageSource = damageSource;

    /// <summary>From the attacker to the target, of length one; zero when there is none.</summary>
    public Vector2 ImpactDirection = impactDirection;

    public bool ShouldKnockback;

    /// <summary>In cells.</summary>
    public float KnockbackDistance;

    /// <summary>The state that did the damage; the target remembers it if it dies.</summary>
    public AbnormalState Cause = cause;

    public DamageStruct(int amount, bool isCritical, UnitType damageSource, AbnormalState cause, Vector2 impactDirection)
        : this(BigNumber.FromDouble(amount), isCritical, damageSource, cause, impactDirection)
    {
    }

    public override readonly string ToString() => $"Source:{DamageSource}   Damage: {Amount}, IsCritical: {IsCritical}";
}

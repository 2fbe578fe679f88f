/*
 * Hands on extra critical chance that is normalized once, at construction, and can also act as a
 * factory for its own kind.
 */
namespace Game;

/// <summary>Likelier critical hits, in points of percent.</summary>
public sealed class CriticalChanceBuff : BuffBase, ICriticalModifier, IBuffFactory<CriticalChanceBuff>
{
    private readonly float _percent;

    /// <summary>
    /// Leaves the chance at 0; Create passes its arguments to the other constructor and uses
    /// nothing from here.
    /// </summary>
    public CriticalChanceBuff()
    {
    }

    public CriticalChanceBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats) =>
        _percent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyCrit() => _percent;

    public CriticalChanceBuff Create(string explain, BuffTargetType targetType, float[] floats) => new(explain, targetType, floats);
}

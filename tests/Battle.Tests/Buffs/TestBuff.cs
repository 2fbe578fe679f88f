/*
 * Serves tests as a buff of chosen value, effect and target that writes its removal and expiry
 * into Calls in order.
 */
using Game;

namespace Battle.Tests;

/// <summary>Does nothing but note what happens to it.</summary>
internal class TestBuff(float value = 0, BuffEffectType effect = BuffEffectType.AttributeOnly, BuffTargetType target = BuffTargetType.Role)
    : BuffBase("", target, [value])
{
    public List<string> Calls { get; } = [];

    public override BuffEffectType EffectType => effect;

    protected float Value => value;

    public override void OnRemove() => Calls.Add("removed");

    /// <summary>
    /// Returns the same buff, so it can be made and added in one expression.
    /// </summary>
    public TestBuff For(float seconds)
    {
        SetDuration(seconds);
        return this;
    }

    protected override void OnDurationExpired() => Calls.Add("expired");
}

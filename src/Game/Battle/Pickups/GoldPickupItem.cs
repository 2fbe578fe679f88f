/*
 * Moves a piece of gold up, then along an arc to its target, where it lies until the base class
 * sends it to the hero. OnInit rolls the height, size, spin and delay once; the base class then
 * calls Drop with the seconds passed until it returns false. Drop works out the whole pose from
 * that time alone, so uneven frames do not change the path.
 */
using System.Numerics;

namespace Game;

/// <summary>Gold that shoots up and falls to the ground. It is counted already; this one is for the eyes.</summary>
public sealed class GoldPickupItem : PickupItemBase
{
    private const float EruptHeight = 3;
    private const float EruptDuration = 0.5f;
    private const float ScatterDuration = 0.42f;
    private const float ScatterArcHeight = 2;
    private const float LongestDelay = 0.08f;
    private const float MostSpin = 220;

    [Authored] private List<Sprite> m_icons = [];

    private Vector2 m_target;
    private float m_height;
    private float m_size;
    private float m_spin;
    private float m_delay;

    /// <param name="extra">Where it comes down; without that in its own place.</param>
    protected override void OnInit(float[] extra)
    {
        m_sprite.Sprite = Chance.Looks.OneOf(m_icons);
        // Init has already set the position, so without two values it falls back to where it
        // started.
        m_target = extra is [var x, var y, ..] ? new Vector2(x, y) : Object.WorldPosition;
        ZyLog.Log(LogModule.Tower, $"[GoldPickupDrop] start={Object.WorldPosition} target={m_target}");
        m_height = EruptHeight * Chance.Looks.Between(0.85f, 1.25f);
        m_size = Chance.Looks.Between(1.08f, 1.18f);
        // A spin of 200 degrees unwinds from -160 during the fall. That is the same pose, so
        // nothing jumps at the top.
        m_spin = Chance.Looks.Between(-MostSpin, MostSpin);
        m_delay = Chance.Looks.Between(0, LongestDelay);
    }

    protected override bool Drop(Vector2 start, float seconds)
    {
        var top = start + new Vector2(0, m_height);
        // The two parts follow each other: with a delay of 0.05 the rise ends at 0.55 seconds and
        // the fall at 0.97.
        var rise = Math.Clamp((seconds - m_delay) / EruptDuration, 0, 1);
        var fall = Math.Clamp((seconds - m_delay - EruptDuration) / ScatterDuration, 0, 1);
        var settled = EaseCurve.At(Ease.OutQuad, fall);
        // Control point of the arc. From (0, 3) to (2, 0) it is (0.9, 3.65), above the top, so the
        // gold swings up before it comes down.
        var over = top + (m_target - top) * 0.45f + new Vector2(0, ScatterArcHeight);
        Object.WorldPosition = fall > 0
            ? CurrencyFlyIcon.EvaluateQuadraticBezier(top, over, m_target, EaseCurve.At(Ease.InQuad, fall))
            : Vector2.Lerp(start, top, EaseCurve.At(Ease.OutCubic, rise));
        Object.Scale = new Vector2(float.Lerp(float.Lerp(1, m_size, EaseCurve.At(Ease.OutCubic, rise)), 1, settled));
        // Back by the shorter way.
        Object.Rotation = fall > 0 ? MathF.IEEERemainder(m_spin, 360) * (1 - settled) : m_spin * EaseCurve.At(Ease.OutQuad, rise);
        return fall < 1;
    }

    protected override void OnApply()
    {
    }
}

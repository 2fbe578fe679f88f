using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Game;

/// <summary>One number that rises from a hit: it pops, settles, then floats up and fades.</summary>
internal struct DamageTextItem
{
    public const int MaxCharacters = 8;

    /// <summary>Seconds from the hit to the end.</summary>
    public const float Duration = 1;

    /// <summary>Seconds in which it stands still.</summary>
    public const float Moment = 3 * ScaleStepDuration;

    private const float ScaleStepDuration = 0.1f;
    private const float MoveFadeDuration = 0.6f;
    private const float PopScale = 1.4f;
    private const float CriticalPopScale = 1.8f;
    private const float GrowScale = 1.2f;
    private const float RisePixels = 60;

    private Characters m_text;
    private int m_length;

    public Vector2 WorldPos;
    public BigNumber Amount;
    public bool IsCritical;

    /// <summary>Who has struck whom; null for what is no blow against a monster.</summary>
    public UnitAttributes? Attacker;
    public UnitAttributes? Target;

    /// <summary>Its size beside others, at most 1.</summary>
    public float Weight;

    /// <summary>When it appeared, on the clock of the numbers.</summary>
    public double StartTime;

    [InlineArray(MaxCharacters)]
    private struct Characters
    {
        private byte m_first;
    }

    [UnscopedRef]
    public readonly ReadOnlySpan<byte> Text => ((ReadOnlySpan<byte>)m_text)[..m_length];

    public void SetText(NumberGlyphs glyphs, ReadOnlySpan<char> text)
    {
        m_length = glyphs.Write(text, m_text);
        if (m_length == 0)
        {
            m_length = glyphs.Write("0", m_text);
        }
    }

    public readonly float ScaleAt(float elapsed)
    {
        var pop = IsCritical ? CriticalPopScale : PopScale;
        return Weight * (int)(elapsed / ScaleStepDuration) switch
        {
            0 => float.Lerp(1, pop, EaseOutQuad(elapsed / ScaleStepDuration)),
            1 => float.Lerp(pop, 1, EaseOutQuad(elapsed / ScaleStepDuration - 1)),
            2 => float.Lerp(1, GrowScale, EaseOutQuad(elapsed / ScaleStepDuration - 2)),
            _ => pop,
        };
    }

    public static float RisePixelsAt(float elapsed) => RisePixels * ProgressAt(elapsed);

    public static float AlphaAt(float elapsed) => 1 - ProgressAt(elapsed);

    private static float ProgressAt(float elapsed) => EaseOutQuad(Math.Clamp((elapsed - Moment) / MoveFadeDuration, 0, 1));

    private static float EaseOutQuad(float part) => 1 - (1 - part) * (1 - part);
}

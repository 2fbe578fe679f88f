namespace ContentBuilder;

/// <summary>How a tone comes and goes, from 0 to 1.</summary>
internal static class Envelope
{
    // A finger on a string, a felt on a bar.
    private const float Damping = 0.05f;

    public static float At(Tone tone, float time)
    {
        if (time < tone.Attack)
        {
            return 0.5f - 0.5f * MathF.Cos(MathF.PI * time / tone.Attack);
        }
        var fading = time - tone.Attack - tone.Hold;
        return fading <= 0 || (tone.RingsByItself && tone.Hold == 0) ? 1
            : MathF.Exp(-4.6f * fading / (tone.RingsByItself ? Damping : tone.Decay));
    }
}

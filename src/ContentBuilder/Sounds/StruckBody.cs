namespace ContentBuilder;

/// <summary>Something that rings in several modes at once, each with its own pitch and its own time.</summary>
internal static class StruckBody
{
    private const int Rate = AudioClip.Rate;

    /// <summary>The pitch is looked up anew after so many samples.</summary>
    private const int Stretch = 32;

    public static void Fill(Tone tone, float[] samples, Random random)
    {
        var pitch = new PitchCourse(tone);
        var all = tone.Modes.Sum(mode => mode.Volume);
        foreach (var mode in tone.Modes)
        {
            // A soft stroke wakes the high ones less.
            var volume = mode.Volume / all * MathF.Pow(Math.Max(0.05f, tone.Force), MathF.Log2(Math.Max(1, mode.Ratio)) * 0.6f);
            var keep = MathF.Exp(-4.6f / (mode.Length * tone.Decay * Rate));
            // Most modes are still long before the lowest one.
            var end = Math.Min(samples.Length, (int)((tone.Attack + mode.Length * tone.Decay * 1.6f) * Rate));
            var (sine, cosine) = (0f, volume);
            var (turnSine, turnCosine) = (0f, 0f);
            for (var i = 0; i < end; i++)
            {
                if (i % Stretch == 0 && (i == 0 || !pitch.IsSteady))
                {
                    var step = pitch.At(i / (float)Rate) * mode.Ratio / Rate;
                    if (step > 0.45f)
                    {
                        break;
                    }
                    (turnSine, turnCosine) = MathF.SinCos(step * MathF.Tau);
                    (turnSine, turnCosine) = (turnSine * keep, turnCosine * keep);
                }
                samples[i] += sine;
                (sine, cosine) = (sine * turnCosine + cosine * turnSine, cosine * turnCosine - sine * turnSine);
            }
        }
    }
}

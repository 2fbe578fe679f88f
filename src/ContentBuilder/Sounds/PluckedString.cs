namespace ContentBuilder;

/// <summary>A wave that runs round a loop as long as the string and loses a little of its sharpness each time.</summary>
internal static class PluckedString
{
    private const int Rate = AudioClip.Rate;

    public static void Fill(Tone tone, float[] samples, Random random)
    {
        var period = Rate / new PitchCourse(tone).At(1);
        // The softening delays the wave too; what is left of the length is no whole number.
        var whole = Math.Max(2, (int)(period - tone.Softness - 0.2f));
        var rest = period - tone.Softness - whole;
        var bend = (1 - rest) / (1 + rest);
        var keep = MathF.Pow(10, -2 * period / Rate / tone.Decay);
        var line = Displace(tone, whole, random);
        var (last, lastIn, lastOut) = (0f, 0f, 0f);
        for (var i = 0; i < samples.Length; i++)
        {
            var at = i % whole;
            var value = line[at];
            samples[i] = value;
            var soft = keep * (value + tone.Softness * (last - value));
            last = value;
            lastOut = bend * (soft - lastOut) + lastIn;
            lastIn = soft;
            line[at] = lastOut;
        }
    }

    // Where a string is plucked decides which of its overtones it has; a soft finger wakes few of them.
    private static float[] Displace(Tone tone, int length, Random random)
    {
        var line = new float[length];
        var fall = 1.1f + 0.9f * (1 - Math.Clamp(tone.Force, 0, 1.2f));
        for (var harmonic = 1; harmonic <= Math.Min(60, length / 3); harmonic++)
        {
            var volume = MathF.Sin(harmonic * MathF.PI * tone.Pick) / MathF.Pow(harmonic, fall) * (0.9f + 0.2f * random.NextSingle());
            var turn = MathF.Tau * harmonic / length;
            for (var i = 0; i < length; i++)
            {
                line[i] += volume * MathF.Sin(turn * i);
            }
        }
        var highest = line.Max(MathF.Abs);
        for (var i = 0; i < length; i++)
        {
            line[i] /= highest;
        }
        return line;
    }
}

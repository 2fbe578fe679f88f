namespace ContentBuilder;

/// <summary>Measures how loud people hear a sound, by the weighting of ITU-R BS.1770, and brings it to a wanted level.</summary>
internal static class Loudness
{
    /// <summary>The ear sums up about this long.</summary>
    private const int Block = AudioClip.Rate / 5;

    /// <summary>The highest sample; a little room is left for what the device makes of it.</summary>
    private const float Peak = 0.89f;

    /// <summary>Decibels of the loudest moment, or of the whole without its quiet parts. Silence is minus infinity.</summary>
    public static float Measure(Recording sound, bool whole)
    {
        var blocks = new float[Math.Max(1, (sound.Length + Block / 2) / Block)];
        foreach (var channel in sound.Channels)
        {
            var weighted = Weigh(channel);
            for (var i = 0; i < weighted.Length; i++)
            {
                blocks[Math.Min(i / Block, blocks.Length - 1)] += weighted[i] * weighted[i] / Block;
            }
        }
        var loudest = blocks.Max();
        var power = whole ? blocks.Where(x => x > loudest / 100).DefaultIfEmpty().Average() : loudest;
        return -0.691f + 10 * MathF.Log10(power);
    }

    /// <summary>Decibels that a sound can gain before its highest peak breaks.</summary>
    public static float Reserve(Recording sound) => 20 * MathF.Log10(Peak / sound.Channels.Max(channel => channel.Max(MathF.Abs)));

    /// <summary>The samples as the game plays them, channels side by side.</summary>
    public static short[] Amplify(Recording sound, float decibels)
    {
        var gain = MathF.Pow(10, decibels / 20) * short.MaxValue;
        var samples = new short[sound.Length * sound.Channels.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = (short)MathF.Round(sound.Channels[i % sound.Channels.Length][i / sound.Channels.Length] * gain);
        }
        return samples;
    }

    /// <summary>As the ear takes it: the head makes high tones louder; very low ones are hardly heard.</summary>
    public static float[] Weigh(float[] samples)
    {
        var high = Filter(samples, 1.53512486, -2.69169619, 1.19839281, -1.69065929, 0.73248077);
        return Filter(high, 1, -2, 1, -1.99004745, 0.99007225);
    }

    private static float[] Filter(float[] samples, double b0, double b1, double b2, double a1, double a2)
    {
        var result = new float[samples.Length];
        var (x1, x2, y1, y2) = (0.0, 0.0, 0.0, 0.0);
        for (var i = 0; i < samples.Length; i++)
        {
            var x = samples[i];
            var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            result[i] = (float)y;
        }
        return result;
    }
}

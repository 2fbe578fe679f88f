namespace ContentBuilder;

/// <summary>Finds what makes a sound unpleasant or useless, however loud it is.</summary>
internal static class SoundCheck
{
    /// <summary>Hertz that small speakers begin with.</summary>
    private const float LowEnd = 180;

    /// <summary>Hertz above which a sound only hisses.</summary>
    private const float HighEnd = 6000;

    private const float LeastInReach = 0.3f;
    private const float MostHiss = 0.4f;
    private const float LongestWait = 0.04f;
    private const float MostLeaning = 1.6f;

    /// <summary>Says what is wrong and what to do about it; null when all is well.</summary>
    /// <param name="missing">Decibels that the sound is softer than wanted because of its highest peak.</param>
    public static string? Find(Recording sound, bool isSong, float missing)
    {
        if (missing > 1)
        {
            return $"comes out {missing:f0} dB too soft, because a short peak stands out of it. Give that tone a longer attack or less volume.";
        }
        var (low, high) = Edges(sound);
        if (1 - low < LeastInReach)
        {
            return $"is hardly heard from small speakers: {low:p0} of it lie below {LowEnd} hertz. Add something higher.";
        }
        if (high > MostHiss)
        {
            return $"hisses: {high:p0} of it lie above {HighEnd} hertz. Lower its lp or add something deeper.";
        }
        if (!isSong && !sound.Loops && SilenceBefore(sound) is var wait && wait > LongestWait)
        {
            return $"comes {wait * 1000:f0} ms after its moment. Begin earlier or shorten the attack.";
        }
        var sides = sound.Channels.Select(row => MathF.Sqrt(row.Sum(x => x * x))).ToList();
        return sides.Max() > sides.Min() * MostLeaning ? "leans to one side. Spread its players by pan." : null;
    }

    /// <summary>How much of what is heard lies below and above what speakers play and ears like.</summary>
    private static (float Low, float High) Edges(Recording sound)
    {
        var (low, high, all) = (0f, 0f, 0f);
        var weighted = Loudness.Weigh(sound.Channels[0]);
        // Of a long sound some places tell enough.
        var step = Math.Max(Spectrum.Window / 2, weighted.Length / 300);
        for (var at = 0; at < weighted.Length; at += step)
        {
            var strengths = Spectrum.At(weighted, at);
            for (var i = 0; i < strengths.Length; i++)
            {
                var energy = strengths[i] * strengths[i];
                all += energy;
                low += i < Spectrum.IndexOf(LowEnd) ? energy : 0;
                high += i > Spectrum.IndexOf(HighEnd) ? energy : 0;
            }
        }
        return (low / all, high / all);
    }

    private static float SilenceBefore(Recording sound)
    {
        var row = sound.Channels[0];
        var audible = row.Max(MathF.Abs) / 30;
        return Array.FindIndex(row, x => MathF.Abs(x) > audible) / (float)AudioClip.Rate;
    }
}

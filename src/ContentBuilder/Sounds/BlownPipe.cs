namespace ContentBuilder;

/// <summary>A steady tone made of its harmonics: duller while it is soft, never quite still, with some air in it.</summary>
internal static class BlownPipe
{
    private const int Rate = AudioClip.Rate;
    private const int CycleLength = 1024;

    /// <summary>Pitch and strength are looked up anew after so many samples.</summary>
    private const int Stretch = 16;

    public static void Fill(Tone tone, float[] samples, Random random)
    {
        // No two notes tremble alike, or two players would melt into one.
        var pitch = new PitchCourse(tone with { VibratoRate = tone.VibratoRate * (0.92f + 0.16f * random.NextSingle()) });
        var highest = 16000 / ((tone.Frequency?.Max() ?? 440) * MathF.Pow(2, tone.Steps.Max() / 12));
        var dull = Cycle(tone, highest, 0.55f);
        var bright = Cycle(tone, highest, 1);
        var (phase, step, strength, air) = (0f, 0f, 0f, 0f);
        var (wander, wanderRate) = (random.NextSingle() * MathF.Tau, 4 + 2 * random.NextSingle());
        var (tuning, ease) = (1 + 0.003f * (random.NextSingle() - 0.5f), 1f);
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % Stretch == 0)
            {
                var time = i / (float)Rate;
                var unrest = MathF.Sin(time * wanderRate + wander);
                step = pitch.At(time) * (tuning + 0.0012f * unrest) / Rate * CycleLength;
                strength = Math.Clamp(Envelope.At(tone, time) * tone.Force * (1 + 0.08f * unrest), 0, 1);
                // Each note is leaned on and then let go a little.
                ease = 0.78f + 0.22f * MathF.Exp(-4 * time);
            }
            phase += step;
            phase -= phase >= CycleLength ? CycleLength : 0;
            var at = (int)phase;
            var part = phase - at;
            var soft = dull[at] + part * (dull[at + 1] - dull[at]);
            var hard = bright[at] + part * (bright[at + 1] - bright[at]);
            samples[i] = ease * (soft + strength * (hard - soft));
            if (tone.Breath > 0)
            {
                air += 0.25f * (random.NextSingle() * 2 - 1 - air);
                samples[i] += tone.Breath * air;
            }
        }
    }

    /// <param name="keep">How much each harmonic keeps of its volume beside the one below it.</param>
    private static float[] Cycle(Tone tone, float highest, float keep)
    {
        var cycle = new float[CycleLength + 1];
        var energy = 0f;
        for (var harmonic = 1; harmonic <= Math.Min(tone.Harmonics.Count, Math.Max(1, highest)); harmonic++)
        {
            var volume = tone.Harmonics[harmonic - 1] * MathF.Pow(keep, harmonic - 1);
            energy += volume * volume;
            // Shifted against each other they do not pile up to one peak.
            var shift = harmonic * harmonic * 0.7f;
            for (var i = 0; i < CycleLength; i++)
            {
                cycle[i] += volume * MathF.Sin(MathF.Tau * harmonic * i / CycleLength + shift);
            }
        }
        cycle[CycleLength] = cycle[0];
        for (var i = 0; i < cycle.Length; i++)
        {
            cycle[i] *= 0.7f / MathF.Sqrt(energy);
        }
        return cycle;
    }
}

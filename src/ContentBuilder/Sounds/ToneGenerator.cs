/*
 * Turns a tone into its finished samples. Make picks a source by the wave: strings, struck things
 * and pipes have classes of their own, and the rest are computed in Oscillate. Every source writes
 * into the same array, which Resound and then Shape change in place. Noise comes from one Random
 * made from the seed, so nothing is kept between calls.
 */
namespace ContentBuilder;

/// <summary>Computes the samples of one tone.</summary>
internal static class ToneGenerator
{
    private const int Rate = AudioClip.Rate;

    /// <summary>Filters and envelope are set anew after so many samples.</summary>
    private const int Stretch = 16;

    /// <summary>The same seed gives the same noise.</summary>
    public static float[] Make(Tone tone, int seed)
    {
        // The cast drops the broken part of a sample. A tone of no length still gets one sample,
        // so the array is never empty.
        var samples = new float[Math.Max(1, (int)(tone.Length * Rate))];
        var random = new Random(seed);
        switch (tone.Wave)
        {
            case Wave.Pluck:
                PluckedString.Fill(tone, samples, random);
                break;
            case Wave.Struck:
                StruckBody.Fill(tone, samples, random);
                break;
            case Wave.Blown:
                BlownPipe.Fill(tone, samples, random);
                break;
            default:
                Oscillate(tone, samples, random);
                break;
        }
        // This stands before Shape so that what the body adds also goes through the filters, the
        // envelope and the fade at the end.
        if (tone.Body.Count > 0)
        {
            Resound(tone, samples);
        }
        Shape(tone, samples);
        return samples;
    }

    private static void Oscillate(Tone tone, float[] samples, Random random)
    {
        var pitch = new PitchCourse(tone);
        var (phase, step) = (0.0, 0f);
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % Stretch == 0)
            {
                // The step is in turns per sample: at 0.01 a wave takes 100 samples. It holds
                // until the next stretch, and Corner needs it too.
                step = pitch.At(i / (float)Rate) / Rate;
            }
            phase += step;
            // Only the part after the point counts, from 0 to 1. The phase itself keeps growing,
            // and as a double it stays exact enough in long tones.
            var turn = (float)(phase - Math.Floor(phase));
            samples[i] = tone.Wave switch
            {
                Wave.Sine => MathF.Sin(turn * MathF.Tau),
                Wave.Tri => 4 * MathF.Abs(turn - 0.5f) - 1,
                Wave.Saw => 2 * turn - 1 - Corner(turn, step),
                Wave.Square => (turn < 0.5f ? 1 : -1) + Corner(turn, step) - Corner((turn + 0.5f) % 1, step),
                _ => random.NextSingle() * 2 - 1,
            };
        }
    }

    // Rounds the jump of a wave over the two samples beside it; a hard jump would ring at false pitches.
    private static float Corner(float turn, float step)
    {
        // Just after the jump the result climbs from -1 to 0; half a step in, it is 1 - 0.25 - 1 =
        // -0.25. With a step of 0 neither branch is taken, so nothing is divided by zero.
        if (turn < step)
        {
            var at = turn / step;
            return at + at - at * at - 1;
        }
        if (turn > 1 - step)
        {
            // Just before the jump it climbs from 0 to 1. A saw subtracts this from its 1 and so
            // meets the other side at 0.
            var at = (turn - 1) / step;
            return at * at + at + at + 1;
        }
        return 0;
    }

    // The body answers at its own pitches, whatever is played.
    private static void Resound(Tone tone, float[] samples)
    {
        const float Sharpness = 5;
        // Each pitch of the body listens to this untouched copy. Reading from the samples would
        // feed one resonance into the next.
        var dry = samples.ToArray();
        foreach (var frequency in tone.Body)
        {
            var turn = MathF.Tau * Math.Min(frequency, 19000) / Rate;
            var width = MathF.Sin(turn) / (2 * Sharpness);
            // A band-pass that lets its own pitch through at full strength. Two parts of it are
            // added to the dry sound below, so that pitch comes out three times as loud.
            var (gain, back1, back2) = (width / (1 + width), -2 * MathF.Cos(turn) / (1 + width), (1 - width) / (1 + width));
            var (x1, x2, y1, y2) = (0f, 0f, 0f, 0f);
            for (var i = 0; i < samples.Length; i++)
            {
                var y = gain * (dry[i] - x2) - back1 * y1 - back2 * y2;
                (x2, x1, y2, y1) = (x1, dry[i], y1, y);
                samples[i] += 2 * y;
            }
        }
    }

    // Filters, envelope and volume.
    private static void Shape(Tone tone, float[] samples)
    {
        var end = tone.Attack + tone.Hold + tone.Decay;
        var (first, second, low) = (0f, 0f, 0f);
        var (volume, change) = (Envelope.At(tone, 0), 0f);
        var gain = tone.Volume * tone.Force;
        var pass = PassOf(tone.LowPass.From);
        var keep = PassOf(tone.HighPass);
        var isMuffled = tone.LowPass.From < 20000 || !tone.LowPass.IsSteady;
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (float)Rate;
            if (i % Stretch == 0 && !tone.LowPass.IsSteady)
            {
                // Glides by equal ratios, so halfway from 8000 to 2000 it is at 4000. The ratio
                // needs both ends above zero, which Tone.With sees to. After the end it stays at
                // the last value.
                pass = PassOf(tone.LowPass.From * MathF.Pow(tone.LowPass.To / tone.LowPass.From, Math.Min(1, time / end)));
            }
            if (i % Stretch == 0)
            {
                // Aims at the envelope one stretch ahead and goes there in equal parts, so the
                // volume has no audible stairs. Starting from the present volume keeps rounding
                // errors from adding up.
                change = (Envelope.At(tone, time + Stretch / (float)Rate) - volume) / Stretch;
            }
            volume += change;
            var sample = samples[i];
            if (isMuffled)
            {
                first += pass * (sample - first);
                second += pass * (first - second);
                sample = second;
            }
            if (tone.HighPass > 0)
            {
                // Follows the slow part of the sound, which is then taken away; the quick part is
                // left.
                low += keep * (sample - low);
                sample -= low;
            }
            if (tone.Drive > 0)
            {
                // Bends the sample to between -1 and 1. Volume comes after it, so a quieter tone
                // is driven just as hard.
                sample = MathF.Tanh(sample * tone.Drive);
            }
            // The last 240 samples fade in a straight line down to 1/240, so that a tone that is
            // cut off does not click.
            samples[i] = sample * volume * gain * Math.Min(1, (samples.Length - i) / 240f);
        }
    }

    /// <summary>
    /// How much of the way to its input a simple filter goes in one sample: 0 at 0 Hz, and nearer
    /// to 1 the higher the frequency.
    /// </summary>
    private static float PassOf(float frequency) => 1 - MathF.Exp(-MathF.Tau * Math.Min(frequency, 19000) / Rate);
}

namespace ContentBuilder;

/// <summary>Computes the samples of one tone.</summary>
static class ToneGenerator
{
    const int Rate = AudioClip.Rate;

    /// <summary>Overtones of a struck bar: how many times the frequency, how loud, and how much of the decay they last.</summary>
    readonly record struct Partial(float Ratio, float Volume, float Length);

    static readonly Partial[] Metal = [new(1, 0.62f, 1), new(2.76f, 0.24f, 0.5f), new(5.4f, 0.1f, 0.22f), new(8.93f, 0.04f, 0.1f)];
    static readonly Partial[] Wooden = [new(1, 0.76f, 1), new(3.93f, 0.18f, 0.3f), new(9.2f, 0.06f, 0.12f)];

    /// <summary>The same seed gives the same noise.</summary>
    public static float[] Make(Tone tone, int seed)
    {
        var samples = new float[Math.Max(1, (int)(tone.Length * Rate))];
        var random = new Random(seed);
        if (tone.Wave == Wave.Pluck)
        {
            Pluck(tone, samples, random);
        }
        else
        {
            Oscillate(tone, samples, random);
        }
        Shape(tone, samples);
        return samples;
    }

    static void Oscillate(Tone tone, float[] samples, Random random)
    {
        var phase = 0.0;
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (float)Rate;
            var step = FrequencyAt(tone, time) / Rate;
            phase += step;
            var turn = (float)(phase - Math.Floor(phase));
            samples[i] = tone.Wave switch
            {
                Wave.Sine => MathF.Sin(turn * MathF.Tau),
                Wave.Tri => 4 * MathF.Abs(turn - 0.5f) - 1,
                Wave.Saw => 2 * turn - 1 - Corner(turn, step),
                Wave.Square => (turn < 0.5f ? 1 : -1) + Corner(turn, step) - Corner((turn + 0.5f) % 1, step),
                Wave.Bell => Strike(Metal, phase, time / tone.Decay, step),
                Wave.Wood => Strike(Wooden, phase, time / tone.Decay, step),
                _ => random.NextSingle() * 2 - 1,
            };
        }
    }

    static Tone.Glide Pitch(Tone tone) => tone.Frequency ?? new Tone.Glide(440, 440);

    static float FrequencyAt(Tone tone, float time)
    {
        var glide = Pitch(tone);
        var frequency = glide.From;
        if (!glide.IsSteady)
        {
            // Falls fast at first, as struck things do.
            var part = MathF.Sqrt(Math.Min(1, time / (tone.Attack + tone.Hold + tone.Decay)));
            frequency *= MathF.Pow(glide.To / glide.From, part);
        }
        if (tone.Steps.Count > 1)
        {
            frequency *= MathF.Pow(2, tone.Steps[Math.Min(tone.Steps.Count - 1, (int)(time / tone.StepLength))] / 12);
        }
        return tone.VibratoDepth == 0 ? frequency : frequency * (1 + tone.VibratoDepth * MathF.Sin(time * tone.VibratoRate * MathF.Tau));
    }

    // Rounds the jump of a wave over the two samples beside it; a hard jump would ring at false pitches.
    static float Corner(float turn, float step)
    {
        if (turn < step)
        {
            var at = turn / step;
            return at + at - at * at - 1;
        }
        if (turn > 1 - step)
        {
            var at = (turn - 1) / step;
            return at * at + at + at + 1;
        }
        return 0;
    }

    static float Strike(Partial[] partials, double phase, float part, float step)
    {
        var sum = 0f;
        foreach (var partial in partials)
        {
            if (partial.Ratio * step < 0.45f)
            {
                sum += partial.Volume * MathF.Exp(-4.6f * part * (1 / partial.Length - 1)) * (float)Math.Sin(phase * partial.Ratio * Math.Tau);
            }
        }
        return sum;
    }

    // A burst of noise goes round a loop as long as one wave and loses its sharpness on the way.
    static void Pluck(Tone tone, float[] samples, Random random)
    {
        var length = Math.Clamp(Rate / Pitch(tone).From - 0.5f, 2, samples.Length);
        var whole = (int)length;
        var rest = length - whole;
        var line = new float[whole + 1];
        var smooth = 0f;
        for (var i = 0; i < line.Length; i++)
        {
            smooth += 0.5f * (random.NextSingle() * 2 - 1 - smooth);
            line[i] = smooth * 1.6f;
        }
        var last = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            var at = i % line.Length;
            var next = line[(at + 1) % line.Length];
            var value = line[at] * rest + next * (1 - rest);
            samples[i] = value;
            line[at] = (value + last) * 0.4985f;
            last = value;
        }
    }

    // Filters, envelope and volume.
    static void Shape(Tone tone, float[] samples)
    {
        var end = tone.Attack + tone.Hold + tone.Decay;
        var (first, second, low) = (0f, 0f, 0f);
        var pass = PassOf(tone.LowPass.From);
        var keep = PassOf(tone.HighPass);
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (float)Rate;
            var sample = samples[i];
            if (tone.LowPass.From < 20000 || !tone.LowPass.IsSteady)
            {
                if (!tone.LowPass.IsSteady && i % 16 == 0)
                {
                    pass = PassOf(tone.LowPass.From * MathF.Pow(tone.LowPass.To / tone.LowPass.From, Math.Min(1, time / end)));
                }
                first += pass * (sample - first);
                second += pass * (first - second);
                sample = second;
            }
            if (tone.HighPass > 0)
            {
                low += keep * (sample - low);
                sample -= low;
            }
            if (tone.Drive > 0)
            {
                sample = MathF.Tanh(sample * tone.Drive);
            }
            samples[i] = sample * VolumeAt(tone, time) * Math.Min(1, (samples.Length - i) / 240f);
        }
    }

    static float PassOf(float frequency) => 1 - MathF.Exp(-MathF.Tau * Math.Min(frequency, 19000) / Rate);

    static float VolumeAt(Tone tone, float time)
    {
        if (time < tone.Attack)
        {
            return tone.Volume * time / tone.Attack;
        }
        var fading = time - tone.Attack - tone.Hold;
        return fading <= 0 ? tone.Volume : tone.Volume * MathF.Exp(-4.6f * fading / tone.Decay);
    }
}

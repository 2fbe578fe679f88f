namespace ContentBuilder;

/// <summary>Samples on their way to a finished sound, one row for each channel.</summary>
public sealed class Recording(int length, int channels, bool loops)
{
    public float[][] Channels { get; } = [.. Enumerable.Range(0, channels).Select(_ => new float[length])];

    public int Length => length;

    public bool Loops => loops;

    /// <summary>In a loop, what rings beyond the end sounds at the beginning, so that no seam is heard.</summary>
    public void Add(float[] samples, int start, float pan = 0)
    {
        for (var channel = 0; channel < Channels.Length; channel++)
        {
            var gain = Channels.Length == 1 ? 1 : MathF.Sqrt(channel == 0 ? 1 - pan : 1 + pan);
            var row = Channels[channel];
            for (var i = 0; i < samples.Length; i++)
            {
                var at = start + i;
                if (at >= length)
                {
                    if (!loops)
                    {
                        break;
                    }
                    at %= length;
                }
                row[at] += samples[i] * gain;
            }
        }
    }

    /// <summary>Repeats everything more and more quietly; the repeats change sides.</summary>
    public void AddEcho(float seconds, float volume)
    {
        var delay = (int)(seconds * AudioClip.Rate);
        var dry = Channels.Select(row => row.ToArray()).ToArray();
        for (var repeat = 1; repeat <= 3; repeat++)
        {
            var gain = MathF.Pow(volume, repeat);
            for (var channel = 0; channel < Channels.Length; channel++)
            {
                var from = dry[(channel + repeat) % Channels.Length];
                var row = Channels[channel];
                for (var i = 0; i < length; i++)
                {
                    var at = i - delay * repeat;
                    if (at >= 0 || loops)
                    {
                        row[i] += from[((at % length) + length) % length] * gain;
                    }
                }
            }
        }
    }
}

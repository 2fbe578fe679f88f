namespace ContentBuilder;

/// <summary>Samples on their way to a finished sound, one row for each channel, with what goes into the room beside it.</summary>
public sealed class Recording(int length, int channels, bool loops)
{
    private readonly float[][] _intoRoom = NewRows(length, channels);

    public float[][] Channels { get; } = NewRows(length, channels);

    public int Length => length;

    public bool Loops => loops;

    /// <summary>In a loop, what rings beyond the end sounds at the beginning, so that no seam is heard.</summary>
    public void Add(float[] samples, int start, float pan = 0, float room = 0)
    {
        for (var channel = 0; channel < Channels.Length; channel++)
        {
            var gain = Channels.Length == 1 ? 1 : MathF.Sqrt(channel == 0 ? 1 - pan : 1 + pan);
            var (row, roomRow) = (Channels[channel], _intoRoom[channel]);
            var at = loops ? (start % length + length) % length : start;
            for (var i = 0; i < samples.Length; i++, at++)
            {
                if (at >= length)
                {
                    if (!loops)
                    {
                        break;
                    }
                    at -= length;
                }
                if (at >= 0)
                {
                    row[at] += samples[i] * gain;
                    roomRow[at] += samples[i] * gain * room;
                }
            }
        }
    }

    /// <summary>Lets the room answer to what went into it. Comes last.</summary>
    public void AddRoom()
    {
        if (_intoRoom.Any(row => row.Any(x => x != 0)))
        {
            new Room().Answer(_intoRoom, Channels, loops);
        }
    }

    /// <summary>Ends where nothing more is heard.</summary>
    public Recording WithoutSilence()
    {
        const float Inaudible = 0.002f;
        const int Fade = AudioClip.Rate / 100;
        var quiet = Channels.Max(row => row.Max(MathF.Abs)) * Inaudible;
        var end = Math.Min(length, Channels.Max(row => Array.FindLastIndex(row, x => MathF.Abs(x) > quiet)) + Fade);
        var shorter = new Recording(Math.Max(1, end), channels, loops);
        for (var channel = 0; channel < channels; channel++)
        {
            for (var i = 0; i < end; i++)
            {
                shorter.Channels[channel][i] = Channels[channel][i] * Math.Min(1, (end - i) / (float)Fade);
            }
        }
        return shorter;
    }

    private static float[][] NewRows(int length, int count) => [.. Enumerable.Range(0, count).Select(_ => new float[length])];
}

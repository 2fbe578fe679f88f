namespace Engine;

/// <summary>A sound: 16-bit samples, 48,000 a second, channels side by side.</summary>
public sealed class AudioClip
{
    public const int Rate = 48000;

    readonly Func<short[]>? _read;
    readonly WeakReference<short[]>? _lent;
    readonly short[]? _samples;

    public AudioClip(string name, short[] samples, int channels)
    {
        Name = name;
        Channels = channels;
        Length = samples.Length / (float)(Rate * channels);
        _samples = samples;
    }

    /// <summary>For songs: the samples are read when they are needed, and given back when nobody plays them any more.</summary>
    public AudioClip(string name, Func<short[]> read, int sampleCount, int channels)
    {
        Name = name;
        Channels = channels;
        Length = sampleCount / (float)(Rate * channels);
        _read = read;
        _lent = new WeakReference<short[]>(null!);
    }

    public string Name { get; }

    public int Channels { get; }

    /// <summary>Seconds.</summary>
    public float Length { get; }

    /// <summary>Whoever plays them keeps them.</summary>
    public short[] Samples
    {
        get
        {
            if (_samples is not null)
            {
                return _samples;
            }
            if (!_lent!.TryGetTarget(out var samples))
            {
                samples = _read!();
                _lent.SetTarget(samples);
            }
            return samples;
        }
    }
}

namespace Engine;

/// <summary>A sound: 16-bit samples, 48,000 a second, channels side by side.</summary>
public sealed class AudioClip
{
    public const int Rate = 48000;

    private readonly Func<AudioSamples>? _read;
    private readonly WeakReference<AudioSamples>? _lent;
    private readonly AudioSamples? _samples;

    public AudioClip(string name, short[] samples, int channels)
    {
        Name = name;
        Channels = channels;
        Length = samples.Length / (float)(Rate * channels);
        _samples = new AudioSamples(samples);
    }

    /// <summary>For songs: the samples are read when they are needed, and given back when nobody plays them any more.</summary>
    public AudioClip(string name, Func<AudioSamples> read, int sampleCount, int channels)
    {
        Name = name;
        Channels = channels;
        Length = sampleCount / (float)(Rate * channels);
        _read = read;
        _lent = new WeakReference<AudioSamples>(null!);
    }

    public string Name { get; }

    public int Channels { get; }

    /// <summary>Seconds.</summary>
    public float Length { get; }

    /// <summary>What is heard all the time sounds a little higher or lower each time, so that it does not tire.</summary>
    public bool Varies { get; init; }

    public bool IsSong => _read is not null;

    /// <summary>Whoever plays them keeps them.</summary>
    public AudioSamples Samples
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

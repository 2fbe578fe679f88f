namespace Engine;

/// <summary>A sound in memory: 16-bit samples, 48,000 a second, channels side by side.</summary>
public sealed class AudioClip(string name, short[] samples, int channels)
{
    public const int Rate = 48000;

    public string Name { get; } = name;

    public short[] Samples { get; } = samples;

    public int Channels { get; } = channels;

    /// <summary>Seconds.</summary>
    public float Length => Samples.Length / (float)(Rate * Channels);
}

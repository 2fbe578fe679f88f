namespace Engine;

/// <summary>The samples of a clip, channels side by side. Those of a song are still arriving while its beginning is played.</summary>
public sealed class AudioSamples
{
    private readonly short[] _values;
    private volatile int _arrived;

    public AudioSamples(short[] values)
    {
        _values = values;
        _arrived = values.Length;
    }

    /// <summary>Whoever makes them adds them in their order, on one thread.</summary>
    public AudioSamples(int length) => _values = GC.AllocateUninitializedArray<short>(length);

    public int Length => _values.Length;

    public ReadOnlySpan<short> Arrived => _values.AsSpan(0, _arrived);

    /// <summary>What does not fit is left out.</summary>
    public void Add(ReadOnlySpan<short> more)
    {
        var count = Math.Min(more.Length, _values.Length - _arrived);
        more[..count].CopyTo(_values.AsSpan(_arrived));
        _arrived += count;
    }
}

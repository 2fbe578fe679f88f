namespace Engine;

/// <summary>Plays nothing, in the right time: sounds end when they would have been heard to the end.</summary>
public sealed class SilentOutput(TimeProvider time) : IAudioOutput
{
    public event Action? DeviceChanged;

    public IVoice Play(AudioClip clip, bool loop, float fromSeconds = 0, float gain = 1) => new Voice(time, clip, loop, fromSeconds);

    /// <summary>What a pulled plug does to the game, for tests.</summary>
    public void ChangeDevice() => DeviceChanged?.Invoke();

    private sealed class Voice(TimeProvider time, AudioClip clip, bool loop, float from) : IVoice
    {
        private readonly long _start = time.GetTimestamp();
        private float? _stoppedAt;

        private float Elapsed => from + (float)time.GetElapsedTime(_start).TotalSeconds;

        public bool IsPlaying => _stoppedAt is null && (loop || Elapsed < clip.Length);

        public float Position => _stoppedAt ?? (loop && clip.Length > 0 ? Elapsed % clip.Length : Math.Min(Elapsed, clip.Length));

        public float Gain { set { } }

        public void Stop() => _stoppedAt ??= Position;
    }
}

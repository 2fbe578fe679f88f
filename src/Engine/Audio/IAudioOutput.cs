namespace Engine;

/// <summary>Plays sounds: the sound device, or silence with the same timing where there is none.</summary>
public interface IAudioOutput
{
    /// <summary>The sound now comes out somewhere else; voices that were playing have ended.</summary>
    event Action? DeviceChanged;

    /// <param name="gain">1 as it was recorded.</param>
    IVoice Play(AudioClip clip, bool loop, float fromSeconds = 0, float gain = 1);
}

/// <summary>One sound that is playing.</summary>
public interface IVoice
{
    bool IsPlaying { get; }

    /// <summary>Seconds since the clip's beginning; in a loop, of the current round. An ended voice keeps its last one.</summary>
    float Position { get; }

    float Gain { set; }

    /// <summary>The device lets it fade instead of cutting it, but it no longer counts as playing.</summary>
    void Stop();
}

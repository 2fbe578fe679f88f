using Engine;
using SDL;
using static SDL.SDL3;

namespace Window;

/// <summary>The machine's sound device. Where there is none, sounds last as long but stay silent.</summary>
public sealed unsafe class SoundDevice : IAudioOutput, IDisposable
{
    // More at once are only noise; the oldest makes room.
    private const int MostVoices = 48;

    // A semitone around the pitch as written, in turn.
    private static readonly float[] Pitches = [1, 1.06f, 0.944f];

    private readonly SilentOutput _silence;
    private readonly List<SoundVoice> _voices = [];
    private SDL_AudioDeviceID _device;
    private int _turn;

    public SoundDevice(TimeProvider time)
    {
        _silence = new SilentOutput(time);
        // Without a device this may succeed all the same; only opening one tells.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || !Open())
        {
            Log.Info($"The game stays silent, since there is no sound device: {SDL_GetError()}");
        }
    }

    public event Action? DeviceChanged;

    internal SDL_AudioDeviceID Id => _device;

    public IVoice Play(AudioClip clip, float gain, bool loop, float fromSeconds = 0)
    {
        if (_device == 0)
        {
            return _silence.Play(clip, gain, loop, fromSeconds);
        }
        if (_voices.Count == MostVoices)
        {
            var oldest = _voices.Find(static voice => !voice.Loops) ?? _voices[0];
            oldest.Stop();
            _voices.Remove(oldest);
        }
        var pitch = clip.Varies ? Pitches[_turn++ % Pitches.Length] : 1;
        var started = new SoundVoice(_device, clip, gain, pitch, loop, fromSeconds);
        _voices.Add(started);
        return started;
    }

    /// <summary>Once a frame: hands on more of the long sounds and follows plugs that were pulled or put in.</summary>
    public void Update()
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            if (_voices[i].IsPlaying)
            {
                _voices[i].Feed();
            }
            else
            {
                _voices[i].Stop();
                _voices.RemoveAt(i);
            }
        }
        SDL_Event happened;
        while (SDL_PeepEvents(&happened, 1, SDL_EventAction.SDL_GETEVENT,
            (uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED, (uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_FORMAT_CHANGED) > 0)
        {
            var lost = happened.Type == SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED && happened.adevice.which == _device;
            if (lost)
            {
                Log.Info("The sound device is gone.");
                Close();
            }
            // While a device is open, the system moves the sound to another one by itself.
            if (_device == 0 && (Open() || lost))
            {
                DeviceChanged?.Invoke();
            }
        }
    }

    public void Dispose()
    {
        Close();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private bool Open()
    {
        _device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        return _device != 0;
    }

    private void Close()
    {
        foreach (var voice in _voices)
        {
            voice.Stop();
        }
        _voices.Clear();
        SDL_CloseAudioDevice(_device);
        _device = default;
    }
}

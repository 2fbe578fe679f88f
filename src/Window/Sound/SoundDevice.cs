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
        AlsaMessages.Silence();
        // Without a device this may succeed all the same; only opening one tells.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || !Open())
        {
            // SDL's own reason is that of the last driver it tried, mostly one that nobody uses.
            Log.Info("The game stays silent, since there is no sound device.");
        }
    }

    public event Action? DeviceChanged;

    internal SDL_AudioDeviceID Id => _device;

    public IVoice Play(AudioClip clip, bool loop, float fromSeconds = 0, float gain = 1)
    {
        if (_device == 0)
        {
            return _silence.Play(clip, loop, fromSeconds, gain);
        }
        var (playing, same) = Count(clip);
        if (playing == MostVoices)
        {
            (_voices.Find(static voice => voice.IsPlaying && !voice.Loops) ?? _voices.Find(static voice => voice.IsPlaying))?.Stop();
        }
        var pitch = clip.Varies ? Pitches[_turn++ % Pitches.Length] : 1;
        // Thirty towers that shoot at once would drown the music: each voice more of the same sound adds less.
        var started = new SoundVoice(_device, clip, gain, 1 / MathF.Sqrt(same + 1), pitch, loop, fromSeconds);
        _voices.Add(started);
        return started;
    }

    /// <summary>Of everything together, from 0 to 1.</summary>
    public void SetVolume(float volume) => SDL_SetAudioDeviceGain(_device, volume);

    /// <summary>Once a frame: hands on more of the long sounds and follows plugs that were pulled or put in.</summary>
    public void Update()
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            if (_voices[i].IsSilent)
            {
                _voices[i].Release();
                _voices.RemoveAt(i);
            }
            else
            {
                _voices[i].Feed();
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

    private (int Playing, int Same) Count(AudioClip clip)
    {
        var (playing, same) = (0, 0);
        foreach (var voice in _voices)
        {
            if (voice.IsPlaying)
            {
                playing++;
                same += voice.Clip == clip ? 1 : 0;
            }
        }
        return (playing, same);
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
            voice.Release();
        }
        _voices.Clear();
        SDL_CloseAudioDevice(_device);
        _device = default;
    }
}

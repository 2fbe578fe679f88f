using Engine;
using SDL;
using static SDL.SDL3;

namespace Window;

/// <summary>One sound on its way to the device, handed over a little ahead of its time.</summary>
internal sealed unsafe class SoundVoice : IVoice
{
    // Long enough to bridge a frame that loads something.
    private const int SamplesAhead = AudioClip.Rate * 2;

    private readonly AudioSamples _samples;
    private readonly int _channels;
    private readonly SDL_AudioStream* _stream;
    private readonly int _bytesPerSample;
    private int _next;
    private bool _ended;
    private float _endPosition;

    /// <param name="pitch">How many times faster it is played.</param>
    public SoundVoice(SDL_AudioDeviceID device, AudioClip clip, float gain, float pitch, bool loop, float fromSeconds)
    {
        _samples = clip.Samples;
        _channels = clip.Channels;
        _bytesPerSample = clip.Channels * sizeof(short);
        Loops = loop && _samples.Length > 0;
        _next = Math.Clamp((int)(fromSeconds * AudioClip.Rate), 0, SampleCount);
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = clip.Channels, freq = AudioClip.Rate };
        _stream = SDL_CreateAudioStream(&format, null);
        SDL_SetAudioStreamGain(_stream, gain);
        SDL_SetAudioStreamFrequencyRatio(_stream, pitch);
        // Before that, the stream would refuse the samples.
        SDL_BindAudioStream(device, _stream);
        Feed();
    }

    public bool Loops { get; }

    public bool IsPlaying => !_ended && (Loops || _next < SampleCount || Queued > 0);

    public float Position
    {
        get
        {
            if (_ended || SampleCount == 0)
            {
                return _endPosition;
            }
            var heard = _next - Queued % SampleCount;
            return (heard < 0 ? heard + SampleCount : heard) / (float)AudioClip.Rate;
        }
    }

    public float Gain
    {
        set
        {
            if (!_ended)
            {
                SDL_SetAudioStreamGain(_stream, value);
            }
        }
    }

    private int SampleCount => _samples.Length / _channels;

    private int Queued => SDL_GetAudioStreamQueued(_stream) / _bytesPerSample;

    public void Stop()
    {
        if (!_ended)
        {
            _endPosition = Position;
            _ended = true;
            SDL_DestroyAudioStream(_stream);
        }
    }

    /// <summary>Tops up what the device has at hand.</summary>
    public void Feed()
    {
        if (_ended)
        {
            return;
        }
        var arrived = _samples.Arrived;
        for (var missing = SamplesAhead - Queued; missing > 0 && _next < arrived.Length / _channels;)
        {
            var count = Math.Min(missing, arrived.Length / _channels - _next);
            fixed (short* samples = arrived[(_next * _channels)..])
            {
                SDL_PutAudioStreamData(_stream, (nint)samples, count * _bytesPerSample);
            }
            missing -= count;
            _next += count;
            if (_next < SampleCount)
            {
                return;
            }
            if (Loops)
            {
                _next = 0;
            }
            else
            {
                // Without this the end of the sound would be held back.
                SDL_FlushAudioStream(_stream);
            }
        }
    }
}

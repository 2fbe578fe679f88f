using System.Buffers;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Window;

/// <summary>One sound on its way to the device, handed over a little ahead of its time.</summary>
internal sealed unsafe class SoundVoice : IVoice
{
    // Long enough to bridge a frame that loads something.
    private const int SamplesAhead = AudioClip.Rate * 2;

    // What is cut in the middle of a wave clicks. Songs take long enough that the ear follows them out.
    private const float SoundFade = 0.02f;
    private const float SongFade = 0.4f;

    private readonly AudioSamples _samples;
    private readonly int _channels;
    private readonly float _share;
    private readonly int _bytesPerSample;
    private SDL_AudioStream* _stream;
    private int _next;
    private bool _ended;
    private float _endPosition;

    /// <param name="gain">1 as it was recorded.</param>
    /// <param name="share">How much of the wanted gain this voice gets, whatever that becomes.</param>
    /// <param name="pitch">How many times faster it is played.</param>
    public SoundVoice(SDL_AudioDeviceID device, AudioClip clip, float gain, float share, float pitch, bool loop, float fromSeconds)
    {
        Clip = clip;
        _samples = clip.Samples;
        _channels = clip.Channels;
        _share = share;
        _bytesPerSample = clip.Channels * sizeof(short);
        Loops = loop && _samples.Length > 0;
        _next = Math.Clamp((int)(fromSeconds * AudioClip.Rate), 0, SampleCount);
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = clip.Channels, freq = AudioClip.Rate };
        _stream = SDL_CreateAudioStream(&format, null);
        Gain = gain;
        SDL_SetAudioStreamFrequencyRatio(_stream, pitch);
        // Before that, the stream would refuse the samples.
        SDL_BindAudioStream(device, _stream);
        Feed();
    }

    public AudioClip Clip { get; }

    public bool Loops { get; }

    public bool IsPlaying => !_ended && (Loops || _next < SampleCount || Queued > 0);

    /// <summary>Nothing more will be heard, the fading included.</summary>
    public bool IsSilent => !IsPlaying && Queued == 0;

    public float Position
    {
        get
        {
            if (_ended || SampleCount == 0)
            {
                return _endPosition;
            }
            return Heard / (float)AudioClip.Rate;
        }
    }

    public float Gain
    {
        set
        {
            if (!_ended)
            {
                SDL_SetAudioStreamGain(_stream, value * _share);
            }
        }
    }

    private int SampleCount => _samples.Length / _channels;

    private int Queued => SDL_GetAudioStreamQueued(_stream) / _bytesPerSample;

    /// <summary>The sample that the device takes next.</summary>
    private int Heard
    {
        get
        {
            var heard = _next - (Loops ? Queued % SampleCount : Queued);
            return heard < 0 ? heard + SampleCount : heard;
        }
    }

    public void Stop()
    {
        if (!_ended)
        {
            // The device must not take anything between the look at the place and the new samples for it.
            SDL_LockAudioStream(_stream);
            _endPosition = Position;
            _ended = true;
            if (Queued > 0)
            {
                FadeFrom(Heard);
            }
            SDL_UnlockAudioStream(_stream);
        }
    }

    /// <summary>Ends the sound at once and gives back what it took.</summary>
    public void Release()
    {
        if (!_ended)
        {
            _endPosition = Position;
            _ended = true;
        }
        SDL_DestroyAudioStream(_stream);
        _stream = null;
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
            Put(arrived.Slice(_next * _channels, count * _channels));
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

    /// <summary>Puts a falling end in the place of what waits for the device.</summary>
    private void FadeFrom(int start)
    {
        var arrived = _samples.Arrived;
        var most = (int)((Clip.IsSong ? SongFade : SoundFade) * AudioClip.Rate);
        var length = Loops ? most : Math.Min(most, (arrived.Length / _channels) - start);
        var fading = ArrayPool<short>.Shared.Rent(length * _channels);
        for (var i = 0; i < length * _channels; i++)
        {
            var from = ((start * _channels) + i) % _samples.Length;
            var gain = 0.5f + (0.5f * MathF.Cos(MathF.PI * (i / _channels) / length));
            fading[i] = from < arrived.Length ? (short)(arrived[from] * gain) : (short)0;
        }
        SDL_ClearAudioStream(_stream);
        Put(fading.AsSpan(0, length * _channels));
        SDL_FlushAudioStream(_stream);
        ArrayPool<short>.Shared.Return(fading);
    }

    private void Put(ReadOnlySpan<short> samples)
    {
        fixed (short* first = samples)
        {
            SDL_PutAudioStreamData(_stream, (nint)first, samples.Length * sizeof(short));
        }
    }
}

/*
 * Plays clips on a SoundDevice and checks when voices end, where they stand and what is heard.
 * Tests of timing use SDL's dummy driver and call Update through WaitUntil or by themselves. Tests
 * of loudness go through Record, which closes that device, opens another on SDL's disk driver and
 * reads back the samples it wrote. The driver is picked by a hint, so the hint has to be set
 * before a SoundDevice is made.
 */
using System.Runtime.InteropServices;
using Engine;
using SDL;

namespace Window.Tests;

/// <summary>Plays on SDL's own stand-in for a sound device, which keeps real time.</summary>
public sealed unsafe class SoundTests : IDisposable
{
    private const float Length = 0.2f;

    /// <summary>Not that of the clips: what SDL converts must not click either.</summary>
    private const int DiskRate = 44100;

    private readonly SoundDevice _device;
    /// <summary>
    /// All zeros, since the tests that use it look only at time and position.
    /// </summary>
    private readonly AudioClip _clip = new("beep", new short[(int)(AudioClip.Rate * Length)], 1);

    public SoundTests()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        _device = new SoundDevice(TimeProvider.System);
    }

    /// <summary>
    /// Record and one of the tests dispose of the device earlier, so SoundDevice has to bear a
    /// second Dispose.
    /// </summary>
    public void Dispose() => _device.Dispose();

    [Fact]
    public void A_sound_ends_by_itself_and_a_loop_goes_on()
    {
        var once = _device.Play(_clip, loop: false);
        var loop = _device.Play(_clip, loop: true);
        Assert.True(once.IsPlaying);

        WaitUntil(() => !once.IsPlaying);
        Assert.Equal(Length, once.Position, 0.01f);
        // 300 ms is longer than the clip's 200, so the loop has to have started over, and its
        // position still stays within the clip.
        Thread.Sleep(300);
        _device.Update();
        Assert.True(loop.IsPlaying);
        Assert.InRange(loop.Position, 0, Length);
    }

    [Fact]
    public void A_song_may_still_arrive_while_it_plays()
    {
        var samples = new AudioSamples(AudioClip.Rate / 5);
        var voice = _device.Play(new AudioClip("song", () => samples, samples.Length, 1), loop: false);
        Thread.Sleep(100);
        _device.Update();
        Assert.True(voice.IsPlaying);
        // With no samples there yet the voice waits at the start; it neither ends nor moves on
        // through silence.
        Assert.Equal(0, voice.Position);

        samples.Add(new short[samples.Length / 2]);
        // Half and then a whole length make one and a half. The voice still ends at 0.2 seconds,
        // so what is too much is not played.
        samples.Add(new short[samples.Length]);
        WaitUntil(() => !voice.IsPlaying);
        Assert.Equal(Length, voice.Position, 0.01f);
    }

    [Fact]
    public void A_lost_device_ends_the_voices_where_they_were_and_says_so()
    {
        var changes = 0;
        _device.DeviceChanged += () => changes++;
        var voice = _device.Play(_clip, loop: true, fromSeconds: 0.1f);
        var lost = new SDL_Event
        {
            adevice = new SDL_AudioDeviceEvent { type = SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED, which = _device.Id },
        };
        SDL3.SDL_PushEvent(&lost);
        _device.Update();

        Assert.Equal(1, changes);
        Assert.False(voice.IsPlaying);
        // The position is kept from when the device was lost: about 0.1, where the voice began,
        // and not reset to 0.
        Assert.InRange(voice.Position, 0.09f, 0.2f);
        Assert.True(_device.Play(_clip, loop: false).IsPlaying);
    }

    [Fact]
    public void Without_a_device_sounds_last_as_long()
    {
        _device.Dispose();
        // No driver has this name, so SDL cannot open a device and the voice's end has to come
        // from the clock alone.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "none such"u8);
        var time = new ManualTime();
        using var silent = new SoundDevice(time);
        var voice = silent.Play(_clip, loop: false);

        Assert.True(voice.IsPlaying);
        time.Advance(Length + 0.01);
        Assert.False(voice.IsPlaying);
    }

    [Theory]
    [InlineData(false, 0.02f)]
    [InlineData(true, 0.4f)]
    public void What_is_stopped_fades_and_never_clicks(bool isSong, float seconds)
    {
        var samples = new short[AudioClip.Rate];
        Array.Fill(samples, (short)8000);
        var clip = isSong ? new AudioClip("song", () => new AudioSamples(samples), samples.Length, 1) : new AudioClip("hit", samples, 1);
        var heard = Record(device =>
        {
            var voice = device.Play(clip, loop: isSong);
            Thread.Sleep(200);
            voice.Stop();
            // The voice counts as stopped at once, though its fade is still to be heard.
            Assert.False(voice.IsPlaying);
        });

        var full = heard.Max();
        // The fade runs from the last sample above 99.9% of full level to the last above 0.1%. At
        // 44100 a second, 0.02 seconds are 882 samples, with a tenth allowed either way.
        var end = Array.FindLastIndex(heard, level => level > full * 0.999f);
        var silence = Array.FindLastIndex(heard, level => level > full * 0.001f);
        Assert.Equal(seconds, (silence - end) / (float)DiskRate, seconds / 10);
        // A sudden cut would be a step of the full level between two neighbours; a fade of 882
        // even steps stays far below a fortieth.
        Assert.InRange(Enumerable.Range(end, silence - end).Max(i => Math.Abs(heard[i + 1] - heard[i])), 0, full / 40);
    }

    [Fact]
    public void Voices_of_one_sound_add_less_and_less()
    {
        var samples = new short[AudioClip.Rate / 2];
        Array.Fill(samples, (short)3000);
        var hit = new AudioClip("hit", samples, 1);
        // Shares its samples with hit and yet adds in full, so voices are counted by clip and not
        // by sound data.
        var other = new AudioClip("other", samples, 1);
        var one = Level(Record(device => device.Play(hit, loop: false)));
        var four = Level(Record(device =>
        {
            for (var i = 0; i < 4; i++)
            {
                // Starts quietly and is then turned up, so a gain set later must keep the voice's
                // reduced share.
                device.Play(hit, loop: false, gain: 0.1f).Gain = 1;
            }
        }));
        var two = Level(Record(device =>
        {
            device.Play(hit, loop: false);
            device.Play(other, loop: false);
        }));
        // The nth voice of a clip counts 1 / sqrt(n): 1 + 0.707 + 0.577 + 0.5 = 2.78.
        Assert.Equal(1 + (1 / MathF.Sqrt(2)) + (1 / MathF.Sqrt(3)) + 0.5f, four / one, 0.01f);
        Assert.Equal(2, two / one, 0.01f);

        // When all of them are on. Where each begins the sound swings higher, and on a busy machine they begin one after another.
        static float Level(float[] heard) => heard[Array.FindIndex(heard, static level => level > 0) + DiskRate / 4];
    }

    /// <summary>What comes out of the left side within a second.</summary>
    private float[] Record(Action<SoundDevice> play)
    {
        _device.Dispose();
        var file = Path.GetTempFileName();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", file);
        SDL_AudioSpec format;
        using (var device = new SoundDevice(TimeProvider.System))
        {
            SDL3.SDL_GetAudioDeviceFormat(device.Id, &format, null);
            play(device);
            // Lets at least a second pass. The file is read only after the device is closed, when
            // all has been written.
            for (var i = 0; i < 100; i++)
            {
                Thread.Sleep(10);
                device.Update();
            }
        }
        Assert.Equal((DiskRate, SDL_AudioFormat.SDL_AUDIO_S16LE), (format.freq, format.format));
        var bytes = File.ReadAllBytes(file);
        File.Delete(file);
        var samples = MemoryMarshal.Cast<byte, short>(bytes);
        var left = new float[samples.Length / format.channels];
        for (var i = 0; i < left.Length; i++)
        {
            // Channels are interleaved, so with two of them the left side is samples 0, 2, 4 and
            // so on.
            left[i] = samples[i * format.channels];
        }
        return left;
    }

    /// <summary>
    /// Gives up after 200 rounds of 10 ms, about two seconds, and then fails in the last assert.
    /// </summary>
    private void WaitUntil(Func<bool> holds)
    {
        for (var tries = 0; tries < 200 && !holds(); tries++)
        {
            Thread.Sleep(10);
            _device.Update();
        }
        Assert.True(holds());
    }
}

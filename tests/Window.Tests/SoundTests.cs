using Engine;
using SDL;

namespace Window.Tests;

/// <summary>Plays on SDL's own stand-in for a sound device, which keeps real time.</summary>
public sealed unsafe class SoundTests : IDisposable
{
    private const float Length = 0.2f;

    private readonly SoundDevice _device;
    private readonly AudioClip _clip = new("beep", new short[(int)(AudioClip.Rate * Length)], 1);

    public SoundTests()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        _device = new SoundDevice(TimeProvider.System);
    }

    public void Dispose() => _device.Dispose();

    [Fact]
    public void A_sound_ends_by_itself_and_a_loop_goes_on()
    {
        var once = _device.Play(_clip, 1, loop: false);
        var loop = _device.Play(_clip, 1, loop: true);
        Assert.True(once.IsPlaying);

        WaitUntil(() => !once.IsPlaying);
        Assert.Equal(Length, once.Position, 0.01f);
        Thread.Sleep(300);
        _device.Update();
        Assert.True(loop.IsPlaying);
        Assert.InRange(loop.Position, 0, Length);
    }

    [Fact]
    public void A_song_may_still_arrive_while_it_plays()
    {
        var samples = new AudioSamples(AudioClip.Rate / 5);
        var voice = _device.Play(new AudioClip("song", () => samples, samples.Length, 1), 1, loop: false);
        Thread.Sleep(100);
        _device.Update();
        Assert.True(voice.IsPlaying);
        Assert.Equal(0, voice.Position);

        samples.Add(new short[samples.Length / 2]);
        samples.Add(new short[samples.Length]);
        WaitUntil(() => !voice.IsPlaying);
        Assert.Equal(Length, voice.Position, 0.01f);
    }

    [Fact]
    public void A_lost_device_ends_the_voices_where_they_were_and_says_so()
    {
        var changes = 0;
        _device.DeviceChanged += () => changes++;
        var voice = _device.Play(_clip, 1, loop: true, fromSeconds: 0.1f);
        var lost = new SDL_Event
        {
            adevice = new SDL_AudioDeviceEvent { type = SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED, which = _device.Id },
        };
        SDL3.SDL_PushEvent(&lost);
        _device.Update();

        Assert.Equal(1, changes);
        Assert.False(voice.IsPlaying);
        Assert.InRange(voice.Position, 0.09f, 0.2f);
        Assert.True(_device.Play(_clip, 1, loop: false).IsPlaying);
    }

    [Fact]
    public void Without_a_device_sounds_last_as_long()
    {
        _device.Dispose();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "none such"u8);
        var time = new ManualTime();
        using var silent = new SoundDevice(time);
        var voice = silent.Play(_clip, 1, loop: false);

        Assert.True(voice.IsPlaying);
        time.Advance(Length + 0.01);
        Assert.False(voice.IsPlaying);
    }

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

/*
 * Tests AudioManager against an output that makes no sound but knows what would be heard. The
 * Recorder wraps a SilentOutput on the same manual clock and keeps every voice in the order it was
 * started; Playing lists those still running as clip name and position in seconds. All clips last
 * ten seconds, so positions and loops can be worked out by hand. Pass moves the clock and then
 * runs a frame, while a bare Advance moves only the clock.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class AudioManagerTests
{
    private readonly ManualTime _time = StaticServices.Reset();
    private readonly Recorder _output;
    private readonly AudioManager _audio;

    public AudioManagerTests()
    {
        _output = new Recorder(_time);
        World.Current.Audio = _output;
        var sounds = AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Audio);
        // One channel at the clip rate, so ten times the rate makes ten seconds.
        var samples = new short[AudioClip.Rate * 10];
        foreach (var name in new[] { "hit", "other", "fire", "login", "hallmain", "battle_2" })
        {
            sounds.SetAsset(new AudioClip(name, samples, 1));
        }
        // Before the player exists: applying the settings starts the scene's music.
        SettingsManager.LoadSettings();
        _audio = new SceneObject("AudioManager").Add<AudioManager>();
    }

    private void Pass(double seconds)
    {
        _time.Advance(seconds);
        World.Current.Frame(null);
    }

    [Fact]
    public void A_sound_cuts_its_predecessor_of_the_same_source()
    {
        _audio.PlaySound("hit");
        Pass(1);
        _audio.PlaySound("hit", 10001);
        // The second call names another source, 10001, so both run. The next call without a source
        // cuts only the first.
        Assert.Equal(["hit 1", "hit 0"], _output.Playing());
        _audio.PlaySound("hit");
        _audio.PlaySound("other");
        Assert.Equal(["hit 0", "hit 0", "other 0"], _output.Playing());
    }

    /// <summary>
    /// At 3 of 10 seconds the sound has come 30 percent of its way, short of 50, so it goes on; at
    /// 6 it restarts. 0.5 means the same as 50. Zero, negative values and NaN set no condition, and
    /// after 11 seconds the predecessor has ended anyway.
    /// </summary>
    [Theory]
    [InlineData(3, 50, false)]
    [InlineData(3, 0.5, false)]
    [InlineData(6, 50, true)]
    [InlineData(6, 0.5, true)]
    [InlineData(3, 0, true)]
    [InlineData(3, -1, true)]
    [InlineData(3, float.NaN, true)]
    [InlineData(11, 100, true)]
    public void A_sound_may_wait_until_its_predecessor_has_come_far_enough(double played, float progress, bool restarts)
    {
        _audio.PlaySound("hit");
        Pass(played);
        _audio.PlaySound("hit", interruptSameNameProgress: progress);
        Assert.Equal([restarts ? "hit 0" : $"hit {played}"], _output.Playing());
    }

    [Fact]
    public void Loops_run_until_they_are_stopped_and_missing_clips_are_silent()
    {
        _audio.PlaySound("fire", isLoop: true);
        _audio.PlaySound("missing");
        _audio.PlayMusic("missing", isLoop: true);
        Pass(12);
        // Twelve seconds into a loop of ten is position 2.
        Assert.Equal(["fire 2"], _output.Playing());
        // Source 7 never started this sound, so the loop goes on.
        _audio.StopSound("fire", 7);
        Assert.Single(_output.Playing());
        _audio.StopSound("fire");
        Assert.Empty(_output.Playing());
    }

    [Fact]
    public void Music_and_sounds_stop_and_start_again()
    {
        _audio.PlayMusic("login", isLoop: true);
        _audio.PlaySound("hit");
        _audio.PlaySound("fire", isLoop: true);
        Pass(4);
        _audio.SetPlayMusic(false);
        Assert.Equal(["hit 4", "fire 4"], _output.Playing());
        _audio.SetPlayMusic(true);
        // By now 11 seconds have passed since the sounds began: the hit is over, the loop stands
        // at 1, and the music restarted above is at 7.
        _time.Advance(7);
        // With a bool, PlaySound is the switch for all sounds. Turning it on starts the finished
        // hit anew but leaves the running loop alone.
        _audio.PlaySound(true);
        Assert.Equal(["fire 1", "login 7", "hit 0"], _output.Playing());
        _audio.PlaySound(false);
        Assert.Equal(["login 7"], _output.Playing());
    }

    [Fact]
    public void The_switches_in_the_settings_work_at_once()
    {
        SettingsManager.ApplySettings();
        Pass(2);
        // Applying unchanged settings must not restart the music, so it stays at 2 seconds.
        SettingsManager.ApplySettings();
        Assert.Equal(["login 2"], _output.Playing());

        SettingsManager.CurrentSettings.SetValue("openMusic", false);
        SettingsManager.CurrentSettings.SetValue("openSound", false);
        SettingsManager.SaveSettings();
        _audio.PlayMusic("hallmain", isLoop: true);
        _audio.PlaySound("hit");
        Assert.Empty(_output.Playing());

        // When music is switched on again, the song follows the scene and stage of that moment,
        // not the hallmain asked for while it was off.
        GlobalData.Instance.CurScene = SceneType.Game;
        GameData.Instance.m_curGameStage = 4002;
        SettingsManager.CurrentSettings.openMusic = true;
        SettingsManager.SaveSettings();
        Assert.Equal(["battle_2 0"], _output.Playing());
    }

    [Fact]
    public void Music_goes_on_where_it_was_on_another_device()
    {
        _audio.PlayMusic("login", isLoop: true);
        // Close to the end of the clip on purpose: the music must resume just before the end, at
        // 9.99, and not past it.
        Pass(9.995);
        _output.ChangeDevice();
        Assert.Empty(_output.Playing());
        // Frames without time give the manager its turns to start the music again while the
        // position stays put.
        Pass(0);
        Pass(0);
        Assert.Equal(["login 9.99"], _output.Playing());

        // Music that was stopped must not come back with a new device.
        _audio.StopMusic();
        _output.ChangeDevice();
        Pass(0);
        Pass(0);
        Assert.Empty(_output.Playing());
    }

    [Fact]
    public void Volumes_are_decibels()
    {
        _audio.PlaySound("hit");
        _audio.SetSoundVolume(0.75f);
        _audio.SetMasterVolume(1.25f);
        // A volume of 1.25 is 20 decibels up, and 0.75 cancels it, so the gain is 1 again.
        // Multiplied as plain factors they would give 0.9375. The voice was already playing, so
        // changes also reach running sounds.
        Assert.Equal(1, _output.Voices[0].Gain, 4);
        Assert.Equal(0.75f, _audio.GetSoundVolume(), 4);
        Assert.Equal(1, _audio.GetMusicVolume());
        Assert.Equal(20, AudioManager.FloatToDecible(1.25f));
    }

    [Theory]
    [InlineData(1, "battle_1")]
    [InlineData(4002, "battle_2")]
    [InlineData(1500, "battle_6")]
    [InlineData(3000, "battle_7")]
    [InlineData(3001, "battle_8")]
    public void Each_stage_has_its_song(int stage, string expected)
    {
        GameData.Instance.m_curGameStage = stage;
        Assert.Equal(expected, AudioClipName.GetBattleMusic());
    }

    /// <summary>Silence that tells what could be heard, and how many seconds of it have passed.</summary>
    private sealed class Recorder(TimeProvider time) : IAudioOutput
    {
        private readonly SilentOutput _silence = new(time);

        public event Action? DeviceChanged;

        public List<Voice> Voices { get; } = [];

        /// <summary>
        /// Rounding to three places hides float noise, and the invariant culture keeps the decimal
        /// point on any machine.
        /// </summary>
        public IEnumerable<string> Playing() => Voices.Where(voice => voice.IsPlaying)
            .Select(voice => FormattableString.Invariant($"{voice.Clip.Name} {Math.Round(voice.Position, 3)}"));

        public IVoice Play(AudioClip clip, bool loop, float fromSeconds = 0, float gain = 1)
        {
            // The gain is only recorded for the tests and is not passed on to the silent output.
            Voices.Add(new Voice(clip, _silence.Play(clip, loop, fromSeconds), gain));
            return Voices[^1];
        }

        public void ChangeDevice()
        {
            // All voices are stopped before the event is raised, so a voice started by a handler
            // is not stopped with them, and the list does not change during the loop.
            Voices.ForEach(voice => voice.Stop());
            DeviceChanged?.Invoke();
        }
    }

    private sealed class Voice(AudioClip clip, IVoice inner, float gain) : IVoice
    {
        public AudioClip Clip => clip;

        public bool IsPlaying => inner.IsPlaying;

        public float Position => inner.Position;

        public float Gain { get; set; } = gain;

        public void Stop() => inner.Stop();
    }
}

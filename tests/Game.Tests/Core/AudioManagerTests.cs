namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class AudioManagerTests
{
    private readonly ManualTime m_time = StaticServices.Reset();
    private readonly Recorder m_output;
    private readonly AudioManager m_audio;

    public AudioManagerTests()
    {
        m_output = new Recorder(m_time);
        World.Current.Audio = m_output;
        LocalBundle sounds = AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Audio);
        short[] samples = new short[AudioClip.Rate * 10];
        foreach (string name in new[] { "hit", "other", "fire", "login", "hallmain", "battle_2" })
        {
            sounds.SetAsset(new AudioClip(name, samples, 1));
        }
        // Before the player exists: applying the settings starts the scene's music.
        SettingsManager.LoadSettings();
        m_audio = new SceneObject("AudioManager").Add<AudioManager>();
    }

    private void Pass(double seconds)
    {
        m_time.Advance(seconds);
        World.Current.Frame(null);
    }

    [Fact]
    public void A_sound_cuts_its_predecessor_of_the_same_source()
    {
        m_audio.PlaySound("hit");
        Pass(1);
        m_audio.PlaySound("hit", 10001);
        Assert.Equal(["hit 1", "hit 0"], m_output.Playing());
        m_audio.PlaySound("hit");
        m_audio.PlaySound("other");
        Assert.Equal(["hit 0", "hit 0", "other 0"], m_output.Playing());
    }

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
        m_audio.PlaySound("hit");
        Pass(played);
        m_audio.PlaySound("hit", interruptSameNameProgress: progress);
        Assert.Equal([restarts ? "hit 0" : $"hit {played}"], m_output.Playing());
    }

    [Fact]
    public void Loops_run_until_they_are_stopped_and_missing_clips_are_silent()
    {
        m_audio.PlaySound("fire", isLoop: true);
        m_audio.PlaySound("missing");
        m_audio.PlayMusic("missing", isLoop: true);
        Pass(12);
        Assert.Equal(["fire 2"], m_output.Playing());
        m_audio.StopSound("fire", 7);
        Assert.Single(m_output.Playing());
        m_audio.StopSound("fire");
        Assert.Empty(m_output.Playing());
    }

    [Fact]
    public void The_switches_in_the_settings_work_at_once()
    {
        SettingsManager.ApplySettings();
        Pass(2);
        SettingsManager.ApplySettings();
        Assert.Equal(["login 2"], m_output.Playing());

        SettingsManager.CurrentSettings.SetValue("openMusic", false);
        SettingsManager.CurrentSettings.SetValue("openSound", false);
        SettingsManager.SaveSettings();
        m_audio.PlayMusic("hallmain", isLoop: true);
        m_audio.PlaySound("hit");
        Assert.Empty(m_output.Playing());

        GlobalData.Instance.CurScene = SceneType.Game;
        GameData.Instance.m_curGameStage = 4002;
        SettingsManager.CurrentSettings.openMusic = true;
        SettingsManager.SaveSettings();
        Assert.Equal(["battle_2 0"], m_output.Playing());
    }

    [Fact]
    public void Music_goes_on_where_it_was_on_another_device()
    {
        m_audio.PlayMusic("login", isLoop: true);
        Pass(9.995);
        m_output.ChangeDevice();
        Assert.Empty(m_output.Playing());
        Pass(0);
        Pass(0);
        Assert.Equal(["login 9.99"], m_output.Playing());

        m_audio.StopMusic();
        m_output.ChangeDevice();
        Pass(0);
        Pass(0);
        Assert.Empty(m_output.Playing());
    }

    [Fact]
    public void Volumes_are_decibels()
    {
        m_audio.PlaySound("hit");
        m_audio.SetSoundVolume(0.75f);
        m_audio.SetMasterVolume(1.25f);
        Assert.Equal(1, m_output.Voices[0].Gain, 4);
        Assert.Equal(0.75f, m_audio.GetSoundVolume(), 4);
        Assert.Equal(1, m_audio.GetMusicVolume());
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
        private readonly SilentOutput m_silence = new(time);

        public event Action? DeviceChanged;

        public List<Voice> Voices { get; } = [];

        public IEnumerable<string> Playing() => Voices.Where(voice => voice.IsPlaying)
            .Select(voice => FormattableString.Invariant($"{voice.Clip.Name} {Math.Round(voice.Position, 3)}"));

        public IVoice Play(AudioClip clip, float gain, bool loop, float fromSeconds = 0)
        {
            Voices.Add(new Voice(clip, m_silence.Play(clip, gain, loop, fromSeconds), gain));
            return Voices[^1];
        }

        public void ChangeDevice()
        {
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

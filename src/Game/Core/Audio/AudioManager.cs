/*
 * Keeps one voice for music and a list of voices for sounds, both started through World.Audio.
 * PlayMusic and PlaySoundInternal check the setting, the name and the loaded bundle before they
 * look for a clip, and Update sweeps out sounds that have ended. Volumes are stored in decibels; a
 * volume setter changes its field and then pushes the new gain to the voices at hand. When the
 * audio device changes, a looping song that is still wanted is started again where it was. Created
 * and OnDestroyed register and release the instance and the device handler.
 */
namespace Game;

/// <summary>Plays one song and any number of sounds, as far as the player's switches allow. Stands in the main scene.</summary>
public sealed class AudioManager : Component
{
    // From silence to full volume.
    private const float Decibels = 80;

    private static AudioManager? m_instance;

    private readonly List<PlayingSound> m_playingSounds = [];
    private AudioClip? m_music;
    private IVoice? m_musicVoice;
    private bool m_musicLoops;
    /// <summary>
    /// What the game wants, not whether the voice sounds: true from a start until StopMusic. It
    /// tells a song lost with the device from one stopped on purpose.
    /// </summary>
    private bool m_musicPlaybackRequested;
    private Routine? m_resumeMusicRoutine;
    private float m_musicDecibels;
    private float m_soundDecibels;
    private float m_masterDecibels;

    /// <summary>Missing before the main scene stands.</summary>
    public static AudioManager? Instance => SceneService.Current(m_instance);

    // The first screens come before the sounds are loaded and stay silent.
    private static bool HasClips => AssetBundleManager.Instance.IsBundleLoaded(AssetBundleName.Audio);

    private float MusicGain => ToGain(m_musicDecibels);

    private float SoundGain => ToGain(m_soundDecibels);

    private bool ShouldResumeMusic
        => m_musicPlaybackRequested && m_music != null && m_musicLoops && SettingsManager.CurrentSettings.openMusic;

    /// <summary>A song that is playing already goes on.</summary>
    public void PlayMusic(string name, bool isLoop = false)
    {
        // With music switched off the running song stops too, and the new name is not remembered.
        if (!SettingsManager.CurrentSettings.openMusic)
        {
            StopMusic();
            return;
        }
        if (string.IsNullOrEmpty(name) || !HasClips || (m_music?.Name == name && m_musicVoice is { IsPlaying: true }))
        {
            return;
        }
        if (FindClip(name) is not { } clip)
        {
            ZyLog.LogError(LogModule.Asset, $"PlayMusic Error: {name}");
            return;
        }
        ZyLog.Log(LogModule.Asset, $"[Music] {name}");
        // Set before StartMusic, which reads the clip and the loop flag from these fields.
        m_music = clip;
        m_musicLoops = isLoop;
        m_musicPlaybackRequested = true;
        StartMusic(0);
    }

    public void StopMusic()
    {
        // m_music stays, so SetPlayMusic(true) can start the same song again.
        m_musicPlaybackRequested = false;
        m_musicVoice?.Stop();
    }

    /// <summary>Stops the song, or starts it from its beginning.</summary>
    public void SetPlayMusic(bool openPlay)
    {
        if (!openPlay)
        {
            StopMusic();
        }
        else if (m_music != null)
        {
            m_musicPlaybackRequested = true;
            StartMusic(0);
        }
    }

    public void PlaySound(string name, bool isLoop = false, bool interruptSameName = false, float interruptSameNameProgress = -1)
        => PlaySoundInternal(name, 0, isLoop, interruptSameName, interruptSameNameProgress);

    /// <param name="sourceid">Sounds of one name cut each other only within one source.</param>
    public void PlaySound(string name, int sourceid, bool isLoop = false, bool interruptSameName = false,
        float interruptSameNameProgress = -1)
        => PlaySoundInternal(name, sourceid, isLoop, interruptSameName, interruptSameNameProgress);

    /// <summary>
    /// The same sound of the same source starts anew. With a progress from 0 to 1 (above 1 it is a percentage) and no interruption,
    /// it starts only if the running one has come that far.
    /// </summary>
    public void PlaySoundInternal(string name, int sourceid, bool isLoop, bool interruptSameName, float interruptSameNameProgress)
    {
        if (!SettingsManager.CurrentSettings.openSound || string.IsNullOrEmpty(name) || !HasClips)
        {
            return;
        }
        // A negative progress, the default, also means interruption: the threshold becomes 0 and a
        // running copy is replaced wherever it stands. Otherwise 0.5 and 50 both mean half, and
        // 150 is capped at 1, which a finished sound still meets.
        var always = interruptSameName || !(interruptSameNameProgress >= 0);
        var progress = always ? 0 : interruptSameNameProgress;
        if (!MakeRoom(name, sourceid, Math.Min(1, progress > 1 ? progress / 100 : progress)))
        {
            return;
        }
        if (FindClip(name) is not { } clip)
        {
            ZyLog.LogWarning(LogModule.Asset, $"PlaySound Error: {name}");
            return;
        }
        ZyLog.Log(LogModule.Asset, $"[Sound] {name}");
        m_playingSounds.Add(new PlayingSound(name, sourceid, clip, World.Audio.Play(clip, isLoop, gain: SoundGain), isLoop));
    }

    /// <summary>Stops all sounds, or starts those anew that have just ended.</summary>
    public void PlaySound(bool openPlay)
    {
        if (!openPlay)
        {
            StopSound();
            return;
        }
        // An ended sound that does not loop is listed only until the next Update, a loop until it
        // is stopped. The record is a struct, so the new voice goes in by replacing the entry.
        for (var i = 0; i < m_playingSounds.Count; i++)
        {
            var sound = m_playingSounds[i];
            if (!sound.Voice.IsPlaying)
            {
                m_playingSounds[i] = sound with { Voice = World.Audio.Play(sound.Clip, sound.IsLoop, gain: SoundGain) };
            }
        }
    }

    public void StopSound(string name) => StopSounds(sound => sound.Name == name);

    public void StopSound(string name, int sourceid) => StopSounds(sound => sound.Name == name && sound.SourceId == sourceid);

    public void StopSound() => StopSounds(static _ => true);

    public void StopAll()
    {
        StopMusic();
        StopSound();
    }

    public void SetMusicVolume(float volume)
    {
        m_musicDecibels = FloatToDecible(volume);
        ApplyVolumes();
    }

    public void SetSoundVolume(float volume)
    {
        m_soundDecibels = FloatToDecible(volume);
        ApplyVolumes();
    }

    public void SetMasterVolume(float volume)
    {
        m_masterDecibels = FloatToDecible(volume);
        ApplyVolumes();
    }

    public float GetMusicVolume() => DecibleToScale(m_musicDecibels);

    public float GetSoundVolume() => DecibleToScale(m_soundDecibels);

    /// <summary>
    /// Volume 0 to 1 becomes -80 to 0 decibels: 0.5 gives -40. DecibleToScale is the reverse, which
    /// lets the getters return the volume that was set.
    /// </summary>
    public static float FloatToDecible(float volume) => (volume * Decibels) - Decibels;

    public static float DecibleToScale(float decibels) => (decibels + Decibels) / Decibels;

    protected override void Created()
    {
        m_instance = this;
        World.Audio.DeviceChanged += OnDeviceChanged;
    }

    protected override void Update()
    {
        // Backwards, so that RemoveAt does not shift entries yet to be looked at. Loops stay until
        // a call stops them.
        for (var i = m_playingSounds.Count - 1; i >= 0; i--)
        {
            if (!m_playingSounds[i].IsLoop && !m_playingSounds[i].Voice.IsPlaying)
            {
                m_playingSounds.RemoveAt(i);
            }
        }
    }

    protected override void OnDestroyed()
    {
        World.Audio.DeviceChanged -= OnDeviceChanged;
        StopAll();
        // A newer instance that has registered meanwhile keeps its place.
        if (m_instance == this)
        {
            m_instance = null;
        }
    }

    /// <summary>False when a running sound has to be left alone.</summary>
    private bool MakeRoom(string name, int sourceid, float progress)
    {
        var found = false;
        var stopped = false;
        for (var i = m_playingSounds.Count - 1; i >= 0; i--)
        {
            var sound = m_playingSounds[i];
            if (sound.Name != name || sound.SourceId != sourceid)
            {
                continue;
            }
            found = true;
            // Each copy is judged alone. With 0.5 asked and copies at 0.3 and 0.8, the second is
            // stopped, the first plays on and the new sound may start; with only the one at 0.3
            // the answer is false.
            if (sound.Progress >= progress)
            {
                stopped = true;
                sound.Voice.Stop();
                m_playingSounds.RemoveAt(i);
            }
        }
        return stopped || !found;
    }

    private void StopSounds(Predicate<PlayingSound> which)
    {
        foreach (var sound in m_playingSounds)
        {
            if (which(sound))
            {
                sound.Voice.Stop();
            }
        }
        m_playingSounds.RemoveAll(which);
    }

    private static AudioClip? FindClip(string name) => AssetBundleManager.Instance.LoadLocalAsset<AudioClip>(AssetBundleName.Audio, name);

    private void StartMusic(float fromSeconds)
    {
        m_musicVoice?.Stop();
        m_musicVoice = World.Audio.Play(m_music!, m_musicLoops, fromSeconds, MusicGain);
    }

    private void OnDeviceChanged()
    {
        if (ShouldResumeMusic)
        {
            // Two device changes in quick succession leave one routine, so the song starts once.
            m_resumeMusicRoutine?.Stop();
            m_resumeMusicRoutine = StartRoutine(ResumeMusic());
        }
    }

    // The new device needs a moment before it takes sound.
    private IEnumerator<Wait> ResumeMusic()
    {
        yield return Wait.Frame;
        yield return Wait.EndOfFrame;
        // Asked again, since the song may have been stopped or switched off during the wait.
        if (ShouldResumeMusic)
        {
            // Position is read before StartMusic stops the old voice. The cap keeps the start
            // inside the clip: a song of 120 seconds resumes at 119.99 at the latest.
            StartMusic(Math.Clamp(m_musicVoice!.Position, 0, Math.Max(0, m_music!.Length - 0.01f)));
        }
    }

    private void ApplyVolumes()
    {
        if (m_musicVoice != null)
        {
            m_musicVoice.Gain = MusicGain;
        }
        foreach (var sound in m_playingSounds)
        {
            sound.Voice.Gain = SoundGain;
        }
    }

    /// <summary>
    /// Decibels add where gains multiply: music at -20 and master at -20 give -40, a gain of 0.01.
    /// Volume 0 with the master at full gives 0.0001.
    /// </summary>
    private float ToGain(float decibels) => MathF.Pow(10, (decibels + m_masterDecibels) / 20);

    private readonly record struct PlayingSound(string Name, int SourceId, AudioClip Clip, IVoice Voice, bool IsLoop)
    {
        /// <summary>
        /// An ended voice or a clip without length counts as fully played, so MakeRoom does not
        /// hold back a new sound for it.
        /// </summary>
        public float Progress => Voice.IsPlaying && Clip.Length > 0 ? Math.Clamp(Voice.Position / Clip.Length, 0, 1) : 1;
    }
}

/*
 * Plays the opening story as a chain of tween sequences. PlayShowActionEndAnimation resets the
 * state and starts the first shot; when a shot completes, PlayNextShot raises the index and builds
 * the next, until CreateShot returns null and FinishOpening reports the end. The first four shots
 * run a picture beside the narration made by Write, the fifth shows a logo without text.
 * SkipOpening kills the running sequence and ends through the same FinishOpening. Init has to come
 * first, since it stores where the monsters start.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// Tells a new player how it all began: five moving pictures, the first four with a line of text. Each one shows what code has to time;
/// everything else in it follows by itself.
/// </summary>
public sealed class UiGuideOpening : UiBase, IUiShowActionEndAnimation
{
    /// <summary>The texts of the first four pictures.</summary>
    private static readonly string[] m_narration =
    [
        "7b762075-6027-458b-a28f-8c6c7db10231", "6e636075-654c-4320-8596-afcf68608574",
        "18c3cb22-cb3c-4b48-94d3-fdf7dc075d2d", "df315ab1-7897-44b5-8e69-2b4e4f9c0053",
    ];

    [Authored] private SceneObject m_btnPass;
    [Authored] private Label m_typewriterText;
    [Authored] private float m_typewriterCharactersPerSecond = 15;
    [Authored] private float m_typewriterCharacterFadeDuration = 0.12f;
    /// <summary>
    /// Held after the longer of picture and text, in the first four shots only.
    /// </summary>
    [Authored] private float m_shotSwitchDelaySeconds = 0.1f;

    /// <summary>Tells in the log when each picture begins, for who sets their times.</summary>
    [Authored] private bool m_logShotTiming = true;

    /// <summary>Black until the hero stands there.</summary>
    [Authored] private Image m_mask;

    /// <summary>Black before the morning.</summary>
    [Authored] private Image m_mask2;

    [Authored] private Image m_door;
    [Authored] private CanvasGroup[] m_monsters = [];
    [Authored] private Image m_role;
    [Authored] private Image m_logo;

    /// <summary>
    /// Used in the fourth shot, where m_mask clears once m_role has faded in; in the first shot
    /// nothing fades.
    /// </summary>
    [Authored] private float m_shot1MaskFadeDuration = 2;
    [Authored] private float m_shot1MaskFadeDelay = 2;
    [Authored] private float m_shot2DoorFadeDuration = 2;
    [Authored] private float m_shot2DoorFadeDelay = 2;
    [Authored] private float m_shot3MonstersDelay = 2;
    [Authored] private float m_shot3MonsterFadeDuration = 0.25f;
    [Authored] private float m_shot3MonsterShowInterval = 0.12f;
    [Authored] private float m_shot3MonsterMoveDuration = 2;
    [Authored] private Vector2 m_shot3MonsterMoveOffset = new(0, -200);
    [Authored] private float m_shot4RoleDelay = 2;
    [Authored] private float m_shot4RoleFadeDuration = 0.25f;
    [Authored] private float m_shot5MaskFadeDuration = 2;
    /// <summary>
    /// Counted from the start of the fifth shot, not from the end of the mask's fade, so at 0 both
    /// fades begin together.
    /// </summary>
    [Authored] private float m_shot5LogoDelay;
    [Authored] private float m_shot5LogoFadeDuration = 2;
    [Authored] private float m_shot5LogoEndDelay = 1;

    /// <summary>
    /// Same order as m_monsters; taken in Init, before any shot moves them.
    /// </summary>
    private Vector2[] m_monsterStartPositions = [];
    private Action? m_onOpeningFinished;
    private Tween? m_currentShotSequence;
    private Tween? m_typewriter;
    /// <summary>
    /// Counts from 0, while the log counts from 1.
    /// </summary>
    private int m_currentShotIndex;
    /// <summary>
    /// Keeps the skip button from reporting the end a second time.
    /// </summary>
    private bool m_isOpeningFinished;
    private double m_openingStartRealtime;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_monsterStartPositions = Array.ConvertAll(m_monsters, static monster => monster.Box!.Offset);
        ButtonEvent.Get(m_btnPass).OnClick(SkipOpening);
        m_btnPass.GetOrAdd<EscapeKey>();
    }

    /// <summary>Runs once, when the story has ended or was skipped.</summary>
    public void SetOpeningFinishedAction(Action? action) => m_onOpeningFinished = action;

    /// <summary>Writes something else than the story does.</summary>
    public void PlayTypewriter(string text) => Write(text).BoundTo(this);

    /// <summary>Shows at once all that is being written.</summary>
    public void CompleteTypewriter() => m_typewriter?.Kill(complete: true);

    public void PlayShowActionEndAnimation()
    {
        m_isOpeningFinished = false;
        // PlayNextShot raises the index before it uses it, so -1 leads to shot 0.
        m_currentShotIndex = -1;
        m_openingStartRealtime = Clock.RealTime;
        // m_mask stays opaque until the fourth shot clears it; m_mask2 stays clear until the fifth
        // darkens it.
        m_mask.Colour = Colour.Black;
        m_mask2.Colour = Colour.Black.WithAlpha(0);
        DotSystem.Track("pre_story_start", ((int)Clock.RealTime).ToString());
        LogShotTiming("Opening start");
        PlayNextShot();
    }

    public void StopShowActionEndAnimation() => m_currentShotSequence?.Kill();

    /// <summary>Nobody sees it twice.</summary>
    protected override void OnHideActionEnd() => LargePictures.Free(Object);

    private void PlayNextShot()
    {
        m_currentShotIndex++;
        // After the fifth shot the index is 5, CreateShot gives null and the story ends.
        if (CreateShot(m_currentShotIndex) is not { } shot)
        {
            FinishOpening();
            return;
        }
        // The field is replaced with each shot, so a skip kills the one that is running.
        m_currentShotSequence = shot.BoundTo(this).OnComplete(PlayNextShot);
        LogShotTiming($"Shot {m_currentShotIndex + 1} start");
    }

    private void LogShotTiming(string message)
    {
        if (m_logShotTiming)
        {
            ZyLog.Log(LogModule.Guide, $"[UiGuideOpening] t={Clock.RealTime - m_openingStartRealtime:0.###}s {message}", "green");
        }
    }

    /// <summary>
    /// Building a shot already changes the screen: it writes the text, switches pictures on and
    /// makes them transparent. Build one only when it is about to play.
    /// </summary>
    private Sequence? CreateShot(int index) => index switch
    {
        0 => WithNarration(index, World.Tweens.Sequence().Wait(m_shot1MaskFadeDelay)),
        1 => WithNarration(index, World.Tweens.Sequence().Wait(m_shot2DoorFadeDelay).Append(FadeIn(m_door, m_shot2DoorFadeDuration))),
        2 => WithNarration(index, CreateMonsters()),
        3 => WithNarration(index, World.Tweens.Sequence()
            .Wait(m_shot4RoleDelay)
            .Append(FadeIn(m_role, m_shot4RoleFadeDuration))
            .Append(m_mask.TweenAlpha(0, m_shot1MaskFadeDuration).With(Ease.Linear))),
        4 => CreateMorning(),
        _ => null,
    };

    /// <summary>The picture and its text run side by side; the next one waits for both.</summary>
    private Sequence WithNarration(int index, Sequence picture) => World.Tweens.Sequence()
        .Append(picture)
        .Join(Write(LocalizedUtil.Instance.StringHelper(m_narration[index])))
        .Call(() => LogShotTiming($"Shot {index + 1} switch delay start, duration={m_shotSwitchDelaySeconds:0.###}s"))
        .Wait(m_shotSwitchDelaySeconds)
        .Call(() => LogShotTiming($"Shot {index + 1} switch delay end, duration={m_shotSwitchDelaySeconds:0.###}s"));

    /// <summary>Each character fades in after the one before it.</summary>
    private Tween Write(string text)
    {
        // Two writers on one label would tint the same characters against each other.
        m_typewriter?.Kill();
        m_typewriterText.Text = text;
        var characters = m_typewriterText.CharacterCount;
        // However slow a template wants it, the story goes on.
        var (rate, fade) = (Math.Max(m_typewriterCharactersPerSecond, 1), Math.Max(m_typewriterCharacterFadeDuration, 0.01f));
        // The last character starts after (characters - 1) / rate and then needs its whole fade:
        // 31 characters at 15 a second with a fade of 0.12 take 0.12 + 30 / 15 = 2.12 seconds. An
        // empty text takes none.
        var seconds = characters == 0 ? 0 : fade + (characters - 1) / rate;
        // Hides the new text at once, without waiting for the tween's first step.
        Show(0);
        return m_typewriter = World.Tweens.Value(0, seconds, seconds, Show).With(Ease.Linear);

        void Show(float elapsed)
        {
            for (var i = 0; i < characters; i++)
            {
                // Character i starts at i / rate. At 15 a second, character 3 starts at 0.2, so
                // with a fade of 0.12 it is half visible at 0.26. Values below 0 or above 1 are
                // clamped in the next line.
                var alpha = (elapsed - i / rate) / fade;
                m_typewriterText.Tint(i, Colour.White.WithAlpha(Math.Clamp(alpha, 0, 1)));
            }
        }
    }

    private Sequence CreateMonsters()
    {
        var shot = World.Tweens.Sequence().Wait(m_shot3MonstersDelay);
        for (var i = 0; i < m_monsters.Length; i++)
        {
            var monster = m_monsters[i];
            monster.Object.SetActive(true);
            // Puts the monster back where it stood in Init, so a replay does not start from where
            // the last one ended.
            monster.Box!.Offset = m_monsterStartPositions[i];
            monster.Alpha = 0;
            // One after the other: each fade and its pause end before the next begins. With 0.25
            // and 0.12, three monsters take 1.11 seconds after the delay.
            shot.Append(monster.TweenAlpha(1, m_shot3MonsterFadeDuration).With(Ease.Linear)).Wait(m_shot3MonsterShowInterval);
        }
        // A sequence of its own, in which each move is inserted at 0, so the monsters walk
        // together once the last has appeared and its pause is over.
        var move = World.Tweens.Sequence();
        for (var i = 0; i < m_monsters.Length; i++)
        {
            var way = m_monsters[i].Object.TweenOffset(m_monsterStartPositions[i] + m_shot3MonsterMoveOffset, m_shot3MonsterMoveDuration);
            move.Insert(0, way.With(Ease.InOutSine));
        }
        return shot.Append(move);
    }

    private Sequence CreateMorning()
    {
        // Clears the fourth shot's narration, since this shot writes none.
        m_typewriterText.Text = "";
        return World.Tweens.Sequence()
            .Call(() => LogShotTiming($"Shot 5 has no switch delay, endDelay={m_shot5LogoEndDelay:0.###}s"))
            .Append(m_mask2.TweenAlpha(1, m_shot5MaskFadeDuration).With(Ease.Linear))
            .Insert(m_shot5LogoDelay, FadeIn(m_logo, m_shot5LogoFadeDuration))
            .Wait(m_shot5LogoEndDelay);
    }

    private static Tween FadeIn(Image picture, float seconds)
    {
        // Happens while the shot is being built, so the picture is active but invisible through
        // any delay that comes before its fade.
        picture.Object.SetActive(true);
        picture.Colour = picture.Colour.WithAlpha(0);
        return picture.TweenAlpha(1, seconds).With(Ease.Linear);
    }

    private void SkipOpening()
    {
        if (!m_isOpeningFinished)
        {
            DotSystem.Track("pre_story_skip");
            StopShowActionEndAnimation();
            FinishOpening();
        }
    }

    private void FinishOpening()
    {
        // Set before the callback runs, so a press on the skip button during it does nothing.
        m_isOpeningFinished = true;
        // Whole seconds, cut and not rounded: 41.9 is sent as 41.
        DotSystem.Track("pre_story_end", ((int)(Clock.RealTime - m_openingStartRealtime)).ToString());
        m_onOpeningFinished?.Invoke();
    }
}

/*
 * Runs three adornments of the battle screen, each with its own way to start over. StartEffects
 * first clears everything through StopEffects and then gives each light an endless chain of
 * tweens, where the end of one round begins the next. The red edge keeps one sequence and restarts
 * it at each hit, while the leaders' clip is replayed by switching its object off and on.
 */
namespace Game;

// Light that falls onto the field now and then, the red edge when the hero is hit, and the mouth that announces leaders.
public sealed partial class UiGameMain
{
    private const float LightEffectMinDelay = 8;
    private const float LightEffectMaxDelay = 30;
    private const float LightEffectFadeInDuration = 2;
    private const float LightEffectMinHoldDuration = 2;
    private const float LightEffectMaxHoldDuration = 5;
    private const float LightEffectFadeOutDuration = 2;

    [Authored] private Image m_healthEffect;
    [Authored] private Image[] m_lightEffect = [];
    [Authored] private SceneObject m_bossComingAnim;

    // Kept, since the hero is hit often.
    private Tween? m_healthEffectSequence;

    private void StartEffects()
    {
        StopEffects();
        foreach (var light in m_lightEffect)
        {
            PlayLightEffect(light);
        }
    }

    private void StopEffects()
    {
        m_healthEffectSequence?.Kill();
        m_healthEffect.Colour = m_healthEffect.Colour.WithAlpha(0);
        m_bossComingAnim.SetActive(false);
        foreach (var light in m_lightEffect)
        {
            // The lights' sequences are not kept in fields; they are found by the light that For
            // named as their owner.
            World.Tweens.Kill(light);
            light.Colour = light.Colour.WithAlpha(0);
        }
    }

    /// <summary>
    /// Chance is asked anew in each round, so the lights drift apart. One round takes between 8 + 2
    /// + 2 + 2 = 14 and 30 + 2 + 5 + 2 = 39 seconds.
    /// </summary>
    private void PlayLightEffect(Image light) => World.Tweens.Sequence()
        .Wait(Chance.Looks.Between(LightEffectMinDelay, LightEffectMaxDelay))
        .Append(light.TweenAlpha(1, LightEffectFadeInDuration).With(Ease.OutSine))
        .Wait(Chance.Looks.Between(LightEffectMinHoldDuration, LightEffectMaxHoldDuration))
        .Append(light.TweenAlpha(0, LightEffectFadeOutDuration).With(Ease.InSine))
        .For(light)
        .OnComplete(() => PlayLightEffect(light));

    private void PlayHealthEffect()
    {
        m_healthEffect.Colour = m_healthEffect.Colour.WithAlpha(0);
        m_healthEffectSequence ??= World.Tweens.Sequence()
            .Append(m_healthEffect.TweenAlpha(1, 0.08f).With(Ease.OutQuad))
            .Append(m_healthEffect.TweenAlpha(0, 0.35f).With(Ease.InQuad));
        // A hit during the flash begins it again from the start. The whole flash lasts 0.08 + 0.35
        // = 0.43 seconds.
        m_healthEffectSequence.Restart();
    }

    private void OnEnemyCreate(int runtimeId, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        // Elites and bosses from any source other than a wave come unannounced.
        if (source == EnemySpawnSource.Wave && type is EnemyType.Elite or EnemyType.Boss)
        {
            // Its clip plays whenever it appears.
            m_bossComingAnim.SetActive(false);
            m_bossComingAnim.SetActive(true);
            AudioManager.Instance?.PlaySound("Battle_bossComing");
        }
    }
}

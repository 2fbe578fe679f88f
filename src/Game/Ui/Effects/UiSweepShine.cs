/*
 * Turns the time since Play into a progress for the shine material: a sweep from 0 to 1, then a
 * dark pause, over and over. Play and Stop both leave the picture dark, and Advance works out the
 * rest from m_elapsed.
 */
namespace Game;

/// <summary>Sweeps a band of light across a picture again and again.</summary>
public sealed class UiSweepShine() : UiMaterialEffect("UI/SweepShine")
{
    /// <summary>The progress at which nothing shines.</summary>
    private const float Dark = -1;

    /// <summary>Seconds of one sweep.</summary>
    [Authored] private float m_duration = 1.15f;

    [Authored] private float m_interval = 1.35f;
    [Authored] private float m_startDelay;
    [Authored] private Colour m_shineColor = new(1, 0.96f, 0.72f);
    [Authored] private float m_intensity = 0.75f;
    [Authored] private float m_width = 0.14f;
    [Authored] private float m_angle = -22;

    private float m_elapsed;

    public override void Play()
    {
        base.Play();
        m_elapsed = 0;
        SetProgress(Dark);
    }

    public override void Stop()
    {
        base.Stop();
        SetProgress(Dark);
    }

    /// <summary>From 0 to 1 across the picture; below 0 there is no shine.</summary>
    public void SetProgress(float progress) => Material.Set("_ShineProgress", progress);

    protected override void ApplyStaticProperties()
    {
        Material.Set("_ShineColor", m_shineColor);
        Material.Set("_ShineIntensity", Math.Max(m_intensity, 0));
        Material.Set("_ShineWidth", Math.Clamp(m_width, 0.01f, 0.5f));
        Material.Set("_ShineAngle", m_angle);
    }

    protected override void Advance(float seconds)
    {
        m_elapsed += seconds;
        // Negative during the start delay, which passes once after Play and not before each sweep.
        var running = m_elapsed - Math.Max(m_startDelay, 0);
        var duration = Math.Max(m_duration, 0.01f);
        // By default a cycle lasts 1.15 + 1.35 = 2.5 seconds. With running at 3, phase is 0.5 and
        // progress about 0.43; at 2, phase exceeds 1.15 and the picture is dark.
        var phase = running % (duration + Math.Max(m_interval, 0));
        SetProgress(running >= 0 && phase <= duration ? phase / duration : Dark);
    }
}

/*
 * Gives an Image a material made from the shader that the subclass names, and steps the effect on
 * every update while it plays. Created finds the Image and swaps the material, Enabled sends the
 * fixed properties before it may start playing, and OnDestroyed undoes the swap. Subclasses supply
 * the properties and the step.
 */
namespace Game;

/// <summary>Draws a picture in a way of its own as long as the effect exists, and moves what is drawn.</summary>
public abstract class UiMaterialEffect(string shader) : Component
{
    [Authored] private Image? m_targetImage;
    [Authored] private bool m_playOnEnable = true;
    [Authored] private bool m_useUnscaledTime = true;

    private readonly Material m_runtimeMaterial = new(shader);
    private Image? m_picture;
    private Material? m_originalMaterial;
    private UiSweepShineVertexData? m_addedVertexData;

    public bool IsPlaying { get; private set; }

    protected Material Material => m_runtimeMaterial;

    public virtual void Play() => IsPlaying = true;

    public virtual void Stop() => IsPlaying = false;

    protected abstract void ApplyStaticProperties();

    protected abstract void Advance(float seconds);

    protected override void Created()
    {
        // The authored target wins over an Image on this object.
        m_picture = m_targetImage ?? Get<Image>();
        if (m_picture == null)
        {
            ZyLog.LogError(LogModule.Sys, $"{Name}: {GetType().Name} requires a target Image.", Object);
            SwitchedOn = false;
            return;
        }
        // A component found here may serve others, so just one added by this effect is remembered
        // and later removed.
        if (m_picture.Get<UiSweepShineVertexData>() == null)
        {
            m_addedVertexData = m_picture.Object.Add<UiSweepShineVertexData>();
        }
        m_originalMaterial = m_picture.Material;
        m_picture.Material = m_runtimeMaterial;
    }

    protected override void Enabled()
    {
        ApplyStaticProperties();
        if (m_playOnEnable)
        {
            Play();
        }
    }

    protected override void Update()
    {
        if (IsPlaying)
        {
            Advance(m_useUnscaledTime ? Clock.RealStep : Clock.Step);
        }
    }

    protected override void Disabled() => Stop();

    protected override void OnDestroyed()
    {
        // A material that other code has set in the meantime stays, since the old one is put back
        // just while this effect's own is in place.
        if (m_picture.IsAlive() && m_picture.Material == m_runtimeMaterial)
        {
            m_picture.Material = m_originalMaterial;
        }
        if (m_addedVertexData.IsAlive())
        {
            m_addedVertexData.Object.Remove(m_addedVertexData);
        }
    }
}

namespace Game;

/// <summary>
/// Lets a figure flash white, at once and then less and less, also in a pause. Then it is itself for as long: under a hail of hits nobody
/// would see who it is.
/// </summary>
public sealed class BattleSpriteWhiteFlash : Component
{
    private const float MostWhite = 0.65f;

    private List<SpriteRenderer> m_renderers = [];
    private float m_duration;

    // With the rest after the flash.
    private float m_remaining;

    public void Init(float duration) => m_duration = duration;

    public void Play()
    {
        if (m_remaining <= 0)
        {
            m_remaining = 2 * m_duration;
            SwitchedOn = true;
            Show();
        }
    }

    // The picture of a figure that turns passes it on to the layers.
    protected override void Created() => m_renderers = Get<SpriteRenderer>() is { } picture ? [picture] : Object.GetAllBelow<SpriteRenderer>();

    protected override void Update()
    {
        m_remaining -= Clock.RealStep;
        // Hundreds of figures wait for their next flash and cost nothing meanwhile.
        SwitchedOn = m_remaining > 0;
        Show();
    }

    protected override void Disabled()
    {
        m_remaining = 0;
        Show();
    }

    private void Show()
    {
        // Pooled copies are hidden before they know how long they flash.
        var flash = m_remaining > m_duration ? MostWhite * (m_remaining / m_duration - 1) : 0;
        foreach (var renderer in m_renderers)
        {
            renderer.Flash = flash;
        }
    }
}

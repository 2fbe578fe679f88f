namespace Game;

/// <summary>Lets a figure flash white, at once and then less and less, also in a pause.</summary>
public sealed class BattleSpriteWhiteFlash : Component
{
    // One still knows who it is, also under a hail of hits.
    private const float MostWhite = 0.65f;

    private List<SpriteRenderer> m_renderers = [];
    private float m_duration;
    private float m_remaining;

    public void Init(float duration) => m_duration = duration;

    public void Play()
    {
        m_remaining = m_duration;
        SwitchedOn = true;
        Show();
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
        foreach (var renderer in m_renderers)
        {
            // Pooled copies are hidden before they know how long they flash.
            renderer.Flash = m_remaining > 0 ? MostWhite * m_remaining / m_duration : 0;
        }
    }
}

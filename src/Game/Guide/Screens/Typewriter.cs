namespace Game;

/// <summary>Writes a text character by character; each one fades in. It stands still while the game is paused.</summary>
public sealed class Typewriter(Label label, float charactersPerSecond, float fadeDuration)
{
    private readonly float m_interval = 1 / Math.Max(1, charactersPerSecond);
    private readonly float m_fade = Math.Max(0.01f, fadeDuration);
    private Routine? m_routine;

    /// <summary>The seconds that a text of some characters takes.</summary>
    public float DurationOf(int length) => length > 0 ? m_fade + m_interval * (length - 1) : 0;

    public void Play(string text)
    {
        Stop();
        label.Text = text;
        m_routine = label.StartRoutine(Reveal());
    }

    /// <summary>Leaves the text as far as it was written.</summary>
    public void Stop()
    {
        m_routine?.Stop();
        m_routine = null;
    }

    private IEnumerator<Wait> Reveal()
    {
        var length = label.CharacterCount;
        var total = DurationOf(length);
        for (var elapsed = 0f; elapsed < total; elapsed += label.Clock.Step)
        {
            for (var i = 0; i < length; i++)
            {
                label.Tint(i, Colour.White.WithAlpha(Math.Clamp((elapsed - i * m_interval) / m_fade, 0, 1)));
            }
            yield return Wait.Frame;
        }
        for (var i = 0; i < length; i++)
        {
            label.Tint(i, Colour.White);
        }
    }
}

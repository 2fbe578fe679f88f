/*
 * Scales the alpha of all sprite groups below the object by one common factor. Fade sets a goal
 * and a speed and switches the component on; Update then steps towards the goal, reports the end
 * once and switches itself off. A new fade replaces the goal and callback of a running one.
 */
namespace Game;

/// <summary>Fades a figure in and out, also in a pause.</summary>
public sealed class SpriteGroupAlpha : Component
{
    private List<SpriteGroup> m_groups = [];
    private float[] m_originalAlpha = [];
    private float m_alpha = 1;
    private float m_goal = 1;
    private float m_speed;
    private Action? m_onComplete;

    public void SetAlpha(float alpha)
    {
        m_alpha = Math.Clamp(alpha, 0, 1);
        for (var i = 0; i < m_groups.Count; i++)
        {
            // Multiplied by the alpha found at creation, so a group that began at 0.5 returns to
            // 0.5, not to 1.
            m_groups[i].Alpha = m_originalAlpha[i] * m_alpha;
        }
    }

    public void FadeIn(float duration)
    {
        SetAlpha(0);
        Fade(1, duration, null);
    }

    public void FadeOut(float duration, Action? onComplete = null) => Fade(0, duration, onComplete);

    /// <summary>It stays as it is, and nobody is told.</summary>
    public void StopFade()
    {
        m_goal = m_alpha;
        m_onComplete = null;
    }

    protected override void Created()
    {
        m_groups = Object.GetAllBelow<SpriteGroup>();
        m_originalAlpha = [.. m_groups.Select(static group => group.Alpha)];
    }

    protected override void Update()
    {
        // A waiting callback keeps this from ending early, so a fade that is already at its goal
        // still reports.
        if (m_alpha == m_goal && m_onComplete == null)
        {
            // Until the next fade.
            SwitchedOn = false;
            return;
        }
        var step = m_speed * Clock.RealStep;
        SetAlpha(m_alpha + Math.Clamp(m_goal - m_alpha, -step, step));
        if (m_alpha == m_goal)
        {
            var onComplete = m_onComplete;
            // Cleared before the call, so that the callback may start another fade with a callback
            // of its own.
            m_onComplete = null;
            onComplete?.Invoke();
        }
    }

    protected override void Disabled() => StopFade();

    private void Fade(float goal, float duration, Action? onComplete)
    {
        (m_goal, m_onComplete) = (goal, onComplete);
        if (duration > 0)
        {
            // Takes the full duration from wherever it starts: from 0.5 to 0 in 2 s gives 0.25 a
            // second.
            m_speed = Math.Abs(goal - m_alpha) / duration;
        }
        else
        {
            // At the goal at once, but the callback waits for the next Update.
            SetAlpha(goal);
        }
        SwitchedOn = true;
    }
}

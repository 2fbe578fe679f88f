using System.Numerics;

namespace Game;

/// <summary>Signs over a monster that say what it suffers from. Each runs out with its time; the last one takes the view along.</summary>
public sealed class DebuffView : Component
{
    /// <summary>Stays until it is taken away.</summary>
    public const float Endless = -1;

    // In the order of the states, from burning on.
    [Authored] private List<Image> m_icons = [];

    // What each was given since it appeared.
    private float[] m_durations = [];

    public void SetVisible(bool isVisible) => Object.SetActive(isVisible);

    public bool HasVisibleDebuff() => m_icons.Exists(static icon => icon.Object.ActiveSelf);

    /// <summary>Once more the same state begins anew and lasts as long as both together.</summary>
    public void AddDebuff(AbnormalState state, float time)
    {
        if (IconOf(state) is not { } icon)
        {
            return;
        }
        SetVisible(true);
        World.Tweens.Kill(icon);
        icon.Object.SetActive(true);
        icon.Fill = 1;
        if (time != Endless)
        {
            var duration = m_durations[(int)state - 1] += time;
            icon.TweenFill(0, duration).OnComplete(() => HideDebuff(state));
        }
    }

    public void HideDebuff(AbnormalState state)
    {
        // Crowds come and go, and hardly ever with a sign.
        if (IconOf(state) is not { Object.ActiveSelf: true } icon)
        {
            return;
        }
        World.Tweens.Kill(icon);
        icon.Object.SetActive(false);
        m_durations[(int)state - 1] = 0;
        if (!HasVisibleDebuff())
        {
            SetVisible(false);
        }
    }

    public void UpdatePosition(Vector2 worldPoint)
    {
        if (Object.IsActive)
        {
            Object.WorldPosition = PositionTools.WorldPointToUiPoint(worldPoint);
        }
    }

    public void ObjectReuse()
    {
        for (var state = AbnormalState.Burn; state <= AbnormalState.Poison; state++)
        {
            HideDebuff(state);
        }
        DebuffViewManager.Peek?.Reuse(this);
    }

    protected override void Created()
    {
        m_durations = new float[m_icons.Count];
        m_icons.ForEach(static icon => icon.Object.SetActive(false));
    }

    private Image? IconOf(AbnormalState state) => state is >= AbnormalState.Burn and <= AbnormalState.Poison ? m_icons[(int)state - 1] : null;
}

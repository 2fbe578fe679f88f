/*
 * Turns a Battle_Board_Shake event into a short, fading movement of the SceneView. The event picks
 * a profile, a direction and a timer; LateUpdate then derives offset and magnification from the
 * elapsed time until the timer runs out and Rest restores the view. A new event during a shake
 * replaces the running one.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// Shakes the picture of the board when something heavy lands or falls. Only the picture: for the rules everything stays in its place.
/// </summary>
public sealed class BoardShake : Component
{
    private static readonly ShakeProfile m_heavyLand = new(0.15f, 0.25f, 28, 10, 0.5f, 0, false);
    private static readonly ShakeProfile m_towerDestroy = new(0.32f, 0.5f, 18, 6, 0.7f, 0.02f, true);

    private readonly EventManager.EventHandlerList m_eventList = [];
    private SceneView m_view = null!;
    private ShakeProfile m_cur = m_heavyLand;
    private float m_timer;
    private Vector2 m_dir = Vector2.UnitY;
    private int m_lastHalf;

    public enum ShakeTier
    {
        Impact = 0,
        Collapse = 1,
    }

    /// <param name="Amplitude">In cells.</param>
    /// <param name="Frequency">In radians a second.</param>
    /// <param name="ReorientEachSwing">Each swing goes into a direction of its own.</param>
    private sealed record ShakeProfile(
        float Amplitude, float Duration, float Frequency, float Decay, float HorizontalRatio, float PunchScale, bool ReorientEachSwing);

    protected override void Created() => m_view = Get<SceneView>()!;

    protected override void Enabled() => EventManager.addEvent<ShakeTier>(EventName.Battle_Board_Shake, OnShake, m_eventList);

    protected override void Disabled()
    {
        // Unsubscribe, then reset, so that disabling in mid-shake doesn't leave the view
        // displaced.
        m_eventList.RemoveAll();
        Rest();
    }

    protected override void LateUpdate()
    {
        if (m_timer <= 0)
        {
            return;
        }
        m_timer -= Clock.RealStep;
        if (m_timer <= 0)
        {
            Rest();
            return;
        }
        var time = m_cur.Duration - m_timer;
        // Fades exponentially: a heavy landing starts at 0.15 cells and ends near 0.15 * e^-2.5,
        // about 0.012.
        var reach = m_cur.Amplitude * MathF.Exp(-m_cur.Decay * time);
        var phase = time * m_cur.Frequency;
        // The sideways sine belongs only to the fixed-direction branch; its factor 1.7 keeps it
        // out of step with the main swing.
        var offset = m_cur.ReorientEachSwing ? Swing(phase) * reach : m_dir * (reach * MathF.Sin(phase))
            + new Vector2(-m_dir.Y, m_dir.X) * (reach * MathF.Sin(1.7f * phase) * m_cur.HorizontalRatio);
        m_view.Offset = offset;
        // Half a sine over the duration: a collapse peaks at 1.02 halfway and returns to 1.
        m_view.Magnification = 1 + m_cur.PunchScale * MathF.Sin(time / m_cur.Duration * MathF.PI);
    }

    private Vector2 Swing(float phase)
    {
        var half = (int)(phase / MathF.PI);
        // A new half-wave begins where the sine is zero, so the direction changes without a
        // visible jump.
        if (half != m_lastHalf)
        {
            m_lastHalf = half;
            Turn();
        }
        return m_dir * MathF.Abs(MathF.Sin(phase));
    }

    private void OnShake(ShakeTier tier)
    {
        if (!SettingsManager.CurrentSettings.openShock)
        {
            return;
        }
        m_cur = tier == ShakeTier.Collapse ? m_towerDestroy : m_heavyLand;
        m_lastHalf = 0;
        m_timer = m_cur.Duration;
        Turn();
    }

    private void Turn()
    {
        // One of eight directions, 45 degrees apart; a roll of 2 gives (0, 1).
        var (sin, cos) = MathF.SinCos(Chance.Looks.Below(8) * (MathF.PI / 4));
        m_dir = new Vector2(cos, sin);
    }

    private void Rest()
    {
        m_timer = 0;
        m_view.Offset = Vector2.Zero;
        m_view.Magnification = 1;
    }
}

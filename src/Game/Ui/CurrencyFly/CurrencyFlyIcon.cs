/*
 * Animates one currency icon from an origin to a target with a single tween sequence. Created
 * fetches the components that Setup and Play write to; Setup gives the icon its picture and size,
 * and Play then starts the flight. The sequence is kept in m_sequence, so a new Play or
 * KillSequence can stop the one still running.
 */
using System.Numerics;

namespace Game;

/// <summary>One icon of a flight: it jumps out, rests a moment and flies in a curve.</summary>
public sealed class CurrencyFlyIcon : Component
{
    private const float StartScale = 0.35f;
    private const float EndScale = 0.55f;
    private const float GreatestTurn = 25;
    private const float GreatestBend = 40;

    /// <summary>The part of the flight after which it fades.</summary>
    private const float FadeStart = 0.8f;

    private CanvasGroup m_canvasGroup;
    private Image m_image;
    private Tween? m_sequence;

    public void Setup(Sprite? sprite, float size)
    {
        m_image.Sprite = sprite;
        m_image.KeepAspect = true;
        // Without a sprite the image is switched off, but Play still runs its full course and
        // calls back.
        m_image.SwitchedOn = sprite != null;
        Box!.ExtraSize = new Vector2(size);
        Object.Rotation = 0;
        m_canvasGroup.Alpha = 1;
    }

    /// <param name="onFlying">Runs when the icon leaves for its target.</param>
    public void Play(Vector2 origin, Vector2 target, float scatterRadius, float scatterDuration, float holdDuration, float flyDuration,
        float flyLift, float startDelay, Action onFlying, Action onComplete)
    {
        KillSequence();
        var scatter = origin + Chance.Looks.InCircle(scatterRadius);
        // The curve does not reach its control point: halfway it is off the straight line by half
        // the offset, so a flyLift of 200 raises the middle by 100.
        var control = (scatter + target) / 2 + new Vector2(Chance.Looks.Between(-GreatestBend, GreatestBend), flyLift);
        Object.Position = origin;
        Object.Scale = new Vector2(StartScale);
        m_canvasGroup.Alpha = 1;
        // Counted from the start of the sequence, like all inserted times. With a delay of 0.1,
        // scatter 0.3 and hold 0.2 it is 0.6; a flight of 0.5 then fades from 1.0 to 1.1, ending
        // with the flight.
        var flyStart = startDelay + scatterDuration + holdDuration;
        m_sequence = World.Tweens.Sequence()
            .Wait(startDelay)
            .Append(Object.TweenPosition(scatter, scatterDuration).With(Ease.OutBack, 1.6f))
            .Join(Object.TweenScale(1, scatterDuration).With(Ease.OutBack, 1.8f))
            .Join(Object.TweenRotation(Chance.Looks.Between(-GreatestTurn, GreatestTurn), scatterDuration))
            .CallAt(flyStart, onFlying)
            .Insert(flyStart, World.Tweens.Value(0, 1, flyDuration, Fly).With(Ease.InQuad))
            .Insert(flyStart + flyDuration * FadeStart, m_canvasGroup.TweenAlpha(0, flyDuration * (1 - FadeStart)))
            .BoundTo(this)
            .OnComplete(() =>
            {
                // Cleared before the callback, so an onComplete that calls Play again does not
                // lose its new sequence.
                m_sequence = null;
                onComplete();
            });

        void Fly(float part)
        {
            Object.Position = EvaluateQuadraticBezier(scatter, control, target, part);
            Object.Scale = new Vector2(float.Lerp(1, EndScale, part));
        }
    }

    public void KillSequence()
    {
        m_sequence?.Kill();
        m_sequence = null;
    }

    public static Vector2 EvaluateQuadraticBezier(Vector2 p0, Vector2 p1, Vector2 p2, float t)
        => (1 - t) * (1 - t) * p0 + 2 * (1 - t) * t * p1 + t * t * p2;

    protected override void Created()
    {
        m_canvasGroup = Object.GetOrAdd<CanvasGroup>();
        m_image = Object.GetOrAdd<Image>();
    }
}

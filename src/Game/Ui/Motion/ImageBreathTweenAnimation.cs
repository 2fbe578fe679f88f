/*
 * Swings the colour of a Graphic between two values. TweenAnimationBase has the colour captured
 * once and put back before each start, then CreateTween sets the first colour and hands the way to
 * the second one to Swing. In Alpha mode the authored colours give only their alpha, and the
 * captured colour gives the rest.
 */
namespace Game;

/// <summary>Lets a picture or text fade, or change its colour, again and again.</summary>
public sealed class ImageBreathTweenAnimation() : SwingTweenAnimation(0.8f)
{
    [Authored] private Graphic? m_graphicTarget;
    [Authored] private BreathMode m_mode;
    [Authored] private Colour m_fromColor = Colour.White;
    [Authored] private Colour m_toColor = new(1, 1, 1, 0.2f);

    private Colour m_initialColor;

    public enum BreathMode
    {
        Alpha = 0,
        Color = 1,
    }

    private Graphic? Target => m_graphicTarget ??= Get<Graphic>();

    protected override void CaptureInitialState() => m_initialColor = Target?.Colour ?? Colour.White;

    protected override void RestoreInitialState()
    {
        if (Target != null)
        {
            Target.Colour = m_initialColor;
        }
    }

    protected override Tween? CreateTween()
    {
        if (Target is not { } target)
        {
            WarnOfMissing("a picture or text to colour");
            return null;
        }
        var fades = m_mode == BreathMode.Alpha;
        // The tween is told only its end, so the start is set on the target. By default a red
        // picture goes from red at alpha 1 to red at 0.2.
        target.Colour = fades ? m_initialColor.WithAlpha(m_fromColor.A) : m_fromColor;
        return Swing(target.TweenColour(fades ? m_initialColor.WithAlpha(m_toColor.A) : m_toColor, Seconds));
    }
}

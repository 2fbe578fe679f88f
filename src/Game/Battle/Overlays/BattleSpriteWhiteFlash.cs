namespace Game;

/// <summary>
/// Lets a figure flash white, at once and then less and less. Then it is itself for as long: under a hail of hits nobody would see who it
/// is.
/// </summary>
public sealed class BattleSpriteWhiteFlash : TimedFlash
{
    private const float MostWhite = 0.65f;

    private double m_restsUntil;

    public override void Play(Action? onComplete = null)
    {
        if (Clock.RealTime >= m_restsUntil)
        {
            m_restsUntil = Clock.RealTime + 2 * Duration;
            base.Play(onComplete);
        }
    }

    protected override float ProgressAt(float part) => float.Lerp(MostWhite, 0, part);
}

/*
 * Builds the tween sequences with which a panel pops in, driving its scale, rotation, offset and
 * the alpha of its CanvasGroup. Hide puts the panel at nothing, and a caller does this before
 * playing what Play returns, since the effects grow and fade from whatever state they find. Play
 * picks one preset or chains them, and Make puts each together from the small tween helpers. Show
 * jumps to the resting state, for a sequence that was cut short.
 */
using System.Numerics;

namespace Game;

/// <summary>Lets the panel of a reward appear.</summary>
/// <param name="home">Where the panel rests, from its anchors.</param>
internal sealed class RewardPanelMotion(SceneObject panel, Vector2 home)
{
    /// <summary>
    /// The distance in y from home at which SlideDrop starts.
    /// </summary>
    private const float SlideHeight = 120;

    private readonly CanvasGroup m_group = panel.GetOrAdd<CanvasGroup>();

    public void Hide() => Set(Vector2.Zero, 0);

    public void Show()
    {
        Set(Vector2.One, 1);
        // SlideDrop and BounceShake move the panel and Set leaves the offset alone, so a sequence
        // killed halfway would otherwise leave it out of place.
        panel.Box!.Offset = home;
    }

    public Sequence Play(Bg2ShowAnimPreset preset)
    {
        // A preset inside this range plays alone; Showcase and values outside the range play the
        // whole chain below.
        if (preset is > Bg2ShowAnimPreset.Showcase and <= Bg2ShowAnimPreset.WaveWobble)
        {
            return Make(preset);
        }
        var all = Begin();
        // Each effect ends at scale 1, rotation 0 and alpha 1, so after Hide the first one grows
        // from nothing and the later ones start from a panel in full view.
        for (var each = Bg2ShowAnimPreset.PopSpin; each <= Bg2ShowAnimPreset.WaveWobble; each++)
        {
            all.Append(Make(each));
        }
        return all;
    }

    /// <summary>
    /// WaveWobble has no arm of its own and takes the last one. SlideDrop sets its starting offset
    /// in a callback, because doing so while the chain is built would shift the panel before its
    /// turn. In BlinkPop six fades of 0.04 s, there and back, end at the alpha they began with,
    /// which is 0 after Hide, so a callback sets it to 1.
    /// </summary>
    private Sequence Make(Bg2ShowAnimPreset preset) => preset switch
    {
        Bg2ShowAnimPreset.PopSpin => Begin()
            .Append(Fade(1, 0.12f))
            .Join(Grow(1.18f, 0.22f).With(Ease.OutBack, 2.8f))
            .Join(Turn(12, 0.18f).With(Ease.OutQuad))
            .Append(Grow(1, 0.12f).With(Ease.InOutSine))
            .Join(Turn(0, 0.12f).With(Ease.OutBack)),
        Bg2ShowAnimPreset.BounceShake => Begin()
            .Append(Fade(1, 0.08f))
            .Join(Grow(1, 0.12f).With(Ease.OutBack, 2.2f))
            .Append(panel.PunchPosition(new Vector2(0, 34), 0.24f, 7, 0.65f))
            .Join(panel.PunchRotation(10, 0.24f, 8, 0.55f))
            .Join(panel.PunchScale(new Vector2(0.16f), 0.24f, 7, 0.75f)),
        Bg2ShowAnimPreset.FlipFlash => Flip(),
        Bg2ShowAnimPreset.ElasticPulse => Begin()
            .Append(Fade(1, 0.08f))
            .Join(Grow(1.12f, 0.12f).With(Ease.OutSine))
            .Append(Grow(0.96f, 0.1f).With(Ease.InOutSine))
            .Append(Grow(1.05f, 0.1f).With(Ease.OutSine))
            .Append(Grow(1, 0.12f).With(Ease.OutBack)),
        Bg2ShowAnimPreset.SlideDrop => Begin()
            .Call(() => panel.Box!.Offset = home + new Vector2(0, SlideHeight))
            .Append(panel.TweenOffset(home, 0.32f).With(Ease.OutBack, 2.4f))
            .Join(Fade(1, 0.16f))
            .Join(Grow(1, 0.28f).With(Ease.OutBack, 2.2f))
            .Append(panel.PunchScale(new Vector2(0.1f), 0.18f, 5, 0.55f)),
        Bg2ShowAnimPreset.SpiralZoom => Begin()
            .Append(Fade(1, 0.12f))
            .Join(Grow(1, 0.36f).With(Ease.OutBack, 3))
            .Join(panel.TweenTurn(720, 0.36f).With(Ease.OutCubic))
            .Append(Turn(0, 0.08f)),
        Bg2ShowAnimPreset.SquashStretch => Begin()
            .Append(Fade(1, 0.08f))
            .Join(Grow(1.28f, 0.62f, 0.12f).With(Ease.OutSine))
            .Append(Grow(0.84f, 1.22f, 0.12f).With(Ease.InOutSine))
            .Append(Grow(1.1f, 0.92f, 0.1f).With(Ease.InOutSine))
            .Append(Grow(1, 0.12f).With(Ease.OutBack, 1.8f)),
        Bg2ShowAnimPreset.BlinkPop => Begin()
            .Append(Grow(1.15f, 0.18f).With(Ease.OutBack, 3.4f))
            .Join(Fade(1, 0.04f).Loop(6, yoyo: true))
            .Call(() => m_group.Alpha = 1)
            .Append(Grow(1, 0.1f).With(Ease.OutSine)),
        _ => Begin()
            .Append(Fade(1, 0.1f))
            .Join(Grow(1, 0.16f).With(Ease.OutBack, 2.4f))
            .Append(Turn(-9, 0.08f).With(Ease.OutSine))
            .Append(Turn(8, 0.1f).With(Ease.InOutSine))
            .Append(Turn(-5, 0.08f).With(Ease.InOutSine))
            .Append(Turn(0, 0.1f).With(Ease.OutBack))
            .Join(panel.PunchScale(new Vector2(0.08f), 0.2f, 6, 0.55f)),
    };

    // A full turn about the upright axis: seen from the front, the panel gets narrow and wide again.
    private Sequence Flip()
    {
        float turn = 0;
        // The scale without the turn. It is kept apart because panel.Scale already holds the
        // narrowed width.
        var size = Vector2.Zero;
        var tweens = panel.World.Tweens;
        // The stretch takes 0.13 s out and 0.13 s back, as long as the turn of 0.26 s. It and the
        // flicker both return to their starting values, so the last call has to set scale and
        // alpha to 1.
        return Begin()
            .Append(tweens.Value(() => 0, value => turn = value, MathF.Tau, 0.26f, panel).With(Ease.OutCubic))
            .Join(Fade(0.35f, 0.08f).Loop(4, yoyo: true))
            .Join(tweens.Value(() => size = panel.Scale, Apply, new Vector2(1.24f, 0.86f), 0.13f, panel).With(Ease.InOutSine).Loop(2, yoyo: true))
            .Call(() => Set(Vector2.One, 1));

        void Apply(Vector2 value)
        {
            size = value;
            // The cosine goes 1, 0, -1, 0, 1 over the turn, so the panel is mirrored halfway
            // through.
            panel.Scale = size * new Vector2(MathF.Cos(turn), 1);
        }
    }

    private Sequence Begin() => panel.World.Tweens.Sequence();

    private Tween Fade(float to, float seconds) => m_group.TweenAlpha(to, seconds);

    private Tween Grow(float to, float seconds) => panel.TweenScale(to, seconds);

    private Tween Grow(float width, float height, float seconds) => panel.TweenScale(new Vector2(width, height), seconds);

    private Tween Turn(float to, float seconds) => panel.TweenRotation(to, seconds);

    private void Set(Vector2 scale, float alpha)
    {
        panel.Scale = scale;
        panel.Rotation = 0;
        m_group.Alpha = alpha;
    }
}

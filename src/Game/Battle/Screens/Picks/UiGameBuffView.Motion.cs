/*
 * Plays one of two entrances for an offer, and both start in BeginShow, which sets m_isAnimating
 * and so keeps CanPick false. The simple one pops the whole root and releases the cards when it
 * ends; the other flies the cards in, shows the controls, and releases the cards only after the
 * last letter of the title. m_showSequence holds whichever part is running, so that ForgetOffer
 * can kill it. CacheLayout has to run before either.
 */
using System.Numerics;

namespace Game;

// How an offer appears. Nothing can be picked before it has.
public sealed partial class UiGameBuffView
{
    private const float ItemEnterDuration = 0.08f;
    private const float ItemEnterInterval = 0.05f;
    private const float RootPopOvershootScale = 1.1f;
    private const float RootPopDuration1 = 0.06f;
    private const float RootPopDuration2 = 0.06f;

    // Seconds for a letter of the title.
    private const float TitleTypewriterPerCharDuration_CN = 0.2f;
    private const float TitleTypewriterPerCharDuration_EN = 0.05f;

    [Authored] private SceneObject m_root;
    [Authored] private SceneObject m_title;
    [Authored] private Label m_titleText;

    private Vector2[] m_itemTargetAnchoredPos = [];
    private Sequence? m_showSequence;

    /// <summary>
    /// Reads the resting places once, from Created, while the cards still stand where the layout
    /// put them. Read later, they could be places halfway through a flight.
    /// </summary>
    private void CacheLayout()
    {
        m_itemTargetAnchoredPos = [.. m_items.Select(static card => card.Object.Box!.Offset)];
        CacheSpecialLayout();
    }

    /// <summary>Card after card comes from below, then the title is written.</summary>
    private void PlayItemsEnterAnimation(bool showRefreshButton)
    {
        BeginShow();
        // Below the lower edge in every window.
        var below = new Vector2(0, Math.Max(World.Screen.Height, m_root.Box!.Size.Y));
        // Starts overlap, since a flight lasts longer than the interval: three cards start at 0,
        // 0.05 and 0.1 s, and the last lands at 0.18 s. Hidden cards are moved as well, so the
        // length depends on m_items, not on the offer.
        for (var i = 0; i < m_items.Length; i++)
        {
            var card = m_items[i].Object;
            card.Box!.Offset = m_itemTargetAnchoredPos[i] - below;
            m_showSequence!.Insert(i * ItemEnterInterval, card.TweenOffset(m_itemTargetAnchoredPos[i], ItemEnterDuration).With(Ease.OutCubic));
        }
        m_showSequence!.OnComplete(() =>
        {
            SetTailControlsVisible(true, showRefreshButton, includeTitle: true);
            PlayTitleTypewriterAnimation();
        });
    }

    /// <summary>All at once.</summary>
    private void PlaySimpleShowAnimation(bool showRefreshButton)
    {
        BeginShow();
        m_root.Scale = Vector2.Zero;
        // Grows from nothing to 1.1 and settles at 1, 0.12 s in all.
        m_showSequence!
            .Append(m_root.TweenScale(RootPopOvershootScale, RootPopDuration1))
            .Append(m_root.TweenScale(1, RootPopDuration2))
            .OnComplete(() =>
            {
                SetTailControlsVisible(true, showRefreshButton, includeTitle: true);
                // Cleared before the event goes out, so that a listener that looks at once finds
                // the offer ready.
                m_isAnimating = false;
                EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
            });
    }

    /// <summary>
    /// Scale and offsets are put back first, because an entrance that was killed leaves them
    /// wherever it stopped, and the simple entrance does not move the cards itself.
    /// </summary>
    private void BeginShow()
    {
        m_isAnimating = true;
        SetTailControlsVisible(false, false, includeTitle: false);
        m_root.Scale = Vector2.One;
        for (var i = 0; i < m_items.Length; i++)
        {
            m_items[i].Object.Box!.Offset = m_itemTargetAnchoredPos[i];
        }
        m_showSequence = World.Tweens.Sequence();
    }

    /// <summary>
    /// Runs as a second sequence that takes the place of the finished one in m_showSequence.
    /// Letters fade in one after another: ten of them take 2 s in ZH_CN and 0.5 s in other
    /// languages.
    /// </summary>
    private void PlayTitleTypewriterAnimation()
    {
        var seconds = LocalizedUtil.Instance.m_CurrentLanguage == LanguageType.ZH_CN
            ? TitleTypewriterPerCharDuration_CN
            : TitleTypewriterPerCharDuration_EN;
        m_showSequence = World.Tweens.Sequence();
        for (var i = 0; i < m_titleText.CharacterCount; i++)
        {
            // The callbacks run after the loop has moved on; without a copy of their own they
            // would all tint the index that i ended with.
            var character = i;
            m_titleText.Tint(character, Colour.Clear);
            m_showSequence.Append(World.Tweens.Value(0, 1, seconds, alpha => m_titleText.Tint(character, Colour.White.WithAlpha(alpha))).With(Ease.OutSine));
        }
        m_showSequence.OnComplete(() => m_isAnimating = false);
    }

    /// <summary>
    /// showRefreshButton and includeTitle count only when visible is true; hiding hides everything
    /// here.
    /// </summary>
    private void SetTailControlsVisible(bool visible, bool showRefreshButton, bool includeTitle)
    {
        SetRefreshControlVisible(visible && showRefreshButton);
        m_btnVisible.SetActive(visible);
        m_btnShowBuffs.SetActive(visible);
        m_title.SetActive(visible && includeTitle);
    }
}

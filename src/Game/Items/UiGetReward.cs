/*
 * Shows a list of received items in a popup, one reward at a time. ShowItem leads to ShowOrWait,
 * which sorts the items and either fills the popup or queues them while m_rewardItems is set. Fill
 * shrinks everything out of sight, and PlayShowActionEndAnimation then brings in the panel, the
 * cells and the closing hint in that order. On hiding, the screen positions of the currencies are
 * stored; OnHideActionEnd hands them to CurrencyFlyManager and frees the popup, and HidePop shows
 * the next reward in the queue.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>Shows what the player has just received. When it closes, the currencies among it fly to the top bar.</summary>
public class UiGetReward : UiBase, IUiShowActionEndAnimation
{
    public const int RewardItemTypeTower = (int)ItemType.Tower;
    public const int RewardItemTypeHero = (int)ItemKind.Hero;

    [Authored] private SceneObject m_maskObj;

    /// <summary>Tells the player to tap.</summary>
    [Authored] private SceneObject m_closeInfo;

    [Authored] private GridRecyclableScrollViewConfig svConfig;
    [Authored] private Vector2 rewardItemScalePivot = new(0.5f, 0.5f);
    [Authored] private Bg2ShowAnimPreset bg2ShowAnimPreset;

    private readonly Dictionary<CurrencyFlyType, Vector2> m_flyOriginScreenCache = [];
    private GridRecyclableScrollView<ComItem, Item> recyclableScrollView;
    /// <summary>
    /// Looked up by path in Init and may be missing, so each use allows for null.
    /// </summary>
    private SceneObject? m_bg2;
    private RewardPanelMotion? m_panelMotion;
    private Sequence? m_showSequence;
    /// <summary>
    /// What the scroll view was set to before the lock, given back when it is unlocked.
    /// </summary>
    private bool m_lastRewardScrollRectEnabled = true;
    private bool m_rewardScrollLocked;

    /// <summary>In the order shown; null while nothing is.</summary>
    private List<Item>? m_rewardItems;

    /// <summary>Rewards that came while another one was shown, each with what came on top.</summary>
    private readonly Queue<(List<Item> Items, List<Item> OnTop)> m_waiting = [];

    /// <summary>
    /// Set by a tap and read in OnHideActionEnd. Without it the currencies do not fly and the queue
    /// is dropped.
    /// </summary>
    private bool m_isClosedByPlayer;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        recyclableScrollView = new GridRecyclableScrollView<ComItem, Item>(svConfig);
        m_bg2 = Object.Find("root/bg (2)");
        ButtonEvent.Get(m_maskObj, clickEffect: false).OnClick(HideSelfByScrollView);
    }

    /// <summary>For whoever opens the popup. Several rewards are shown one after another.</summary>
    public void ShowItem(List<Item>? items) => ShowOrWait(items ?? [], []);

    public void HideSelfByScrollView()
    {
        m_isClosedByPlayer = true;
        Hide(UiActionType.Pop);
    }

    /// <summary>
    /// Heroes come before towers and rare ones before others, but only among the places that heroes and towers have anyway.
    /// </summary>
    public static List<Item> SortRewardItemsForDisplay(List<Item> items)
    {
        List<Item> sorted = [.. items];
        // For coins, a tower of rarity 2, gems, a hero of rarity 1 and a tower of rarity 4, the
        // places are 1, 3 and 4. They are refilled with the hero, the tower of 4 and the tower of
        // 2, while coins and gems stay at 0 and 2. Equal items keep their order, as LINQ sorting
        // is stable.
        var places = Enumerable.Range(0, items.Count).Where(place => IsTowerOrHeroReward(GetRewardItemConfig(items[place].tid))).ToArray();
        var moved = places.Select(place => items[place])
            .OrderBy(item => GetRewardDisplayGroup(GetRewardItemConfig(item.tid)))
            .ThenByDescending(item => GetRewardDisplayRarity(item, GetRewardItemConfig(item.tid)));
        foreach (var (place, item) in places.Zip(moved))
        {
            sorted[place] = item;
        }
        return sorted;
    }

    public static CsvItem? GetRewardItemConfig(int itemTid) => CsvConfigManager.GetConfig<CsvItem>(itemTid);

    /// <summary>
    /// An item without a row is neither, so it keeps its place in the list.
    /// </summary>
    public static bool IsTowerOrHeroReward(CsvItem? config) => config?.Type is RewardItemTypeTower or RewardItemTypeHero;

    public static int GetRewardDisplayGroup(CsvItem? config) => config?.Type == RewardItemTypeHero ? 0 : 1;

    public static int GetRewardDisplayRarity(Item item, CsvItem? config) => item.rarity > 0 ? item.rarity : config?.RarityType ?? 0;

    public void PlayShowActionEndAnimation()
    {
        // This must come before the panel's offset is read below: it puts a panel caught in
        // mid-slide back at rest, or the halfway point would be taken for its home.
        StopShowSequence(resetState: false);
        PrepareCloseInfo();
        SetRewardScrollEnabled(false);
        m_showSequence = World.Tweens.Sequence();
        if (m_bg2 != null)
        {
            // Its layout has placed it by now.
            m_panelMotion = new RewardPanelMotion(m_bg2, m_bg2.Box!.Offset);
            m_panelMotion.Hide();
            m_showSequence.Append(m_panelMotion.Play(bg2ShowAnimPreset));
        }
        // Scrolling is given back once the cells are in, before the hint to close has faded in.
        m_showSequence
            .Append(UiSequentialPopupAnimator.Play(GetRewardItemTargets(), rewardItemScalePivot, overshoot: 3))
            .Call(() => SetRewardScrollEnabled(true))
            .Append(m_closeInfo.GetOrAdd<CanvasGroup>().TweenAlpha(1, 0.45f).With(Ease.OutSine))
            .Join(m_closeInfo.TweenScale(1, 0.45f).With(Ease.OutBack, 1.6f))
            .OnComplete(OnShown);
    }

    public void StopShowActionEndAnimation() => StopShowSequence(resetState: true);

    protected void ShowOrWait(List<Item> items, List<Item> onTop)
    {
        // Sorting makes a new list, so the caller's own keeps its order.
        items = SortRewardItemsForDisplay(items);
        // Also of a reward that waits: the top bar must not count it before.
        CurrencyFlyManager.Instance?.PrepareFromRewardItems(items);
        if (m_rewardItems != null)
        {
            m_waiting.Enqueue((items, onTop));
        }
        else
        {
            // An empty list also makes the popup busy, since m_rewardItems is then empty but not
            // null.
            Fill(items, onTop);
        }
    }

    protected virtual void Fill(List<Item> items, List<Item> onTop)
    {
        SetRewardScrollEnabled(false);
        m_rewardItems = items;
        recyclableScrollView.SetData(items);
        PrepareRewardItemsAnimation();
        if (items.Count == 0)
        {
            // CacheCurrencyFlyOrigins leaves the stored positions alone for an empty list, so old
            // ones are removed here.
            m_flyOriginScreenCache.Clear();
            return;
        }
        AudioManager.Instance?.PlaySound("getReward");
    }

    /// <summary>What pops in, one after another.</summary>
    protected virtual IEnumerable<SceneObject?> GetRewardItemTargets() => recyclableScrollView.ActiveItems.Select(static cell => cell.Object);

    /// <summary>The list stands still until everything in it has appeared.</summary>
    protected virtual void SetRewardScrollEnabled(bool enabled)
    {
        // Returns when the lock already is as asked. A second lock in a row would otherwise store
        // the switched-off state as the one to restore, and the list would never scroll again.
        if (svConfig.scrollRect is not { } scroll || enabled != m_rewardScrollLocked)
        {
            return;
        }
        m_rewardScrollLocked = !enabled;
        if (enabled)
        {
            scroll.SwitchedOn = m_lastRewardScrollRectEnabled;
            return;
        }
        m_lastRewardScrollRectEnabled = scroll.SwitchedOn;
        scroll.StopMovement();
        scroll.SwitchedOn = false;
    }

    protected override void HidePop(Action? call) => (m_root ?? Object).TweenScale(0.5f, 0.1f).OnComplete(() =>
    {
        call?.Invoke();
        if (m_waiting.TryDequeue(out var next))
        {
            // Calls Fill and not ShowOrWait, because a queued reward has already been sorted and
            // announced to CurrencyFlyManager.
            UiManager.Instance.Show<UiGetReward>(m_uiConfig, popup => popup.Fill(next.Items, next.OnTop));
        }
    });

    protected override void OnHide()
    {
        base.OnHide();
        // Taken again although OnShown did it, since the player may have scrolled since then or
        // closed the popup before the sequence ended.
        CacheCurrencyFlyOrigins();
    }

    protected override void OnHideActionEnd()
    {
        base.OnHideActionEnd();
        if (CurrencyFlyManager.Instance is { } flights)
        {
            // Needs the items and positions that are cleared just below, so it has to come first.
            flights.PlayOnRewardClose(m_isClosedByPlayer ? m_rewardItems : null, m_flyOriginScreenCache);
        }
        else
        {
            ZyLog.LogWarning(LogModule.Sys, "[CurrencyFly] PlayCurrencyFlyOnClose skipped: manager is null.");
        }
        m_flyOriginScreenCache.Clear();
        // From here on ShowOrWait fills the popup at once again.
        m_rewardItems = null;
        if (!m_isClosedByPlayer)
        {
            // The stage was cleared, for a battle or a logout.
            m_waiting.Clear();
        }
        m_isClosedByPlayer = false;
    }

    private void PrepareRewardItemsAnimation()
    {
        UiSequentialPopupAnimator.Prepare(GetRewardItemTargets(), rewardItemScalePivot);
        if (m_bg2 != null)
        {
            // A tween still running on the panel would write over the zero scale.
            World.Tweens.Kill(m_bg2);
            m_bg2.Scale = Vector2.Zero;
        }
        PrepareCloseInfo();
    }

    private void PrepareCloseInfo()
    {
        World.Tweens.Kill(m_closeInfo);
        m_closeInfo.Scale = new Vector2(0.96f);
        m_closeInfo.GetOrAdd<CanvasGroup>().Alpha = 0;
    }

    private void OnShown()
    {
        m_showSequence = null;
        CacheCurrencyFlyOrigins();
    }

    private void StopShowSequence(bool resetState)
    {
        // A sequence that has run to its end has left the panel at rest, so only a living one
        // needs Show.
        if (m_showSequence is { IsAlive: true })
        {
            m_showSequence.Kill();
            m_panelMotion?.Show();
        }
        m_showSequence = null;
        SetRewardScrollEnabled(true);
        UiSequentialPopupAnimator.Stop(GetRewardItemTargets(), resetState);
        if (resetState)
        {
            // Covers a stop before the sequence was ever started, when the panel is still at the
            // zero scale set by PrepareRewardItemsAnimation.
            if (m_bg2 != null)
            {
                m_bg2.Scale = Vector2.One;
            }
            m_closeInfo.Scale = Vector2.One;
            m_closeInfo.GetOrAdd<CanvasGroup>().Alpha = 1;
        }
    }

    /// <summary>Remembers where each currency is seen, for its flight. One that is scrolled away starts from the middle.</summary>
    private void CacheCurrencyFlyOrigins()
    {
        if (m_rewardItems is not { Count: > 0 })
        {
            return;
        }
        m_flyOriginScreenCache.Clear();
        foreach (var cell in recyclableScrollView.ActiveItems)
        {
            // When two cells hold the same currency, the later one sets the position.
            if (cell.Icon is { } icon && CurrencyFlyIds.TryFromItemTid(cell.GetItemID(), out var type))
            {
                m_flyOriginScreenCache[type] = CentreOnScreen(icon.Object);
            }
        }
        foreach (var item in m_rewardItems)
        {
            if (CurrencyFlyIds.TryFromItemTid(item.tid, out var type))
            {
                // TryAdd keeps a position found from a cell, so the centre of the panel, or of the
                // hint if there is no panel, serves only currencies without a cell in view.
                m_flyOriginScreenCache.TryAdd(type, CentreOnScreen(m_bg2 ?? m_closeInfo));
            }
        }
    }

    private static Vector2 CentreOnScreen(SceneObject shown) => PositionTools.UIPointToScreenPoint(shown.ToWorldPoint(shown.Box!.Rect.Centre));
}

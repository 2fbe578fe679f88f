using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>
/// Flies rewarded currencies from the reward popup to the top bar. Until they have landed, the bar shows the amounts from before.
/// </summary>
public sealed class CurrencyFlyManager : Component
{
    private const float IconSize = 56;
    private const float ScatterRadius = 100;
    private const float ScatterDuration = 0.28f;
    private const float HoldDuration = 0.12f;
    private const float FlyDuration = 0.65f;
    private const float FlyLift = 100;
    private const float StaggerDelay = 0.04f;
    private const int SortingOrder = 32767;
    private const int FirstIcons = 12;

    private static CurrencyFlyManager? s_instance;

    /// <summary>What has not landed, in the order in which it came. The bar still shows the amount from before the first.</summary>
    private readonly List<PendingFly> m_flies = [];

    /// <summary>The reward that came last, until its popup closes.</summary>
    private List<Item>? m_newestReward;

    private SceneObject m_flyRoot;
    private ObjectPool<CurrencyFlyIcon> m_iconPool;
    private int m_activeIconCount;

    private sealed record PendingFly(CurrencyFlyType Type, int Amount, int DeferredDisplayValue, int ItemTid)
    {
        /// <summary>It flies when the popup of this reward closes; without one, with whichever is the next.</summary>
        public List<Item>? Reward { get; set; }

        public bool IsFlying { get; set; }
    }

    /// <summary>Missing before the screen manager stands.</summary>
    public static CurrencyFlyManager? Instance
    {
        get
        {
            EnsureReady();
            return Known;
        }
    }

    public bool IsPlaying => m_activeIconCount > 0;

    private static CurrencyFlyManager? Known => SceneService.Current(s_instance);

    /// <summary>Makes the overlay that the icons fly on, above everything else and out of reach of touches.</summary>
    public static void EnsureReady()
    {
        if (Known != null)
        {
            return;
        }
        if (UiManager.Peek is not { } screens)
        {
            ZyLog.LogWarning(LogModule.Sys, "[CurrencyFly] EnsureReady skipped: UiManager.Instance is null.");
            return;
        }
        if (screens.m_uiCanvas is not { } canvas)
        {
            ZyLog.LogWarning(LogModule.Sys, "[CurrencyFly] EnsureReady skipped: UiManager.m_uiCanvas is null.");
            return;
        }
        var overlay = CreateFullScreen("CurrencyFlyOverlay", canvas.Object);
        overlay.Add<CanvasLayer>().Order = SortingOrder;
        var group = overlay.Add<CanvasGroup>();
        group.BlocksHits = false;
        group.Interactable = false;
        s_instance = overlay.Add<CurrencyFlyManager>();
        ZyLog.Log(LogModule.Sys, $"[CurrencyFly] Overlay created. Hierarchy: {overlay.Path}");
    }

    /// <summary>The amount the top bar shows when nothing is flying.</summary>
    public static int GetCurrentDisplayValue(CurrencyFlyType type)
    {
        var user = UserManager.Current;
        return type switch
        {
            CurrencyFlyType.RedDiamond => user?.RedDiamond ?? 0,
            CurrencyFlyType.BlueDiamond => user?.Diamond ?? 0,
            CurrencyFlyType.Exp => ClampToInt(user?.Exp ?? 0),
            _ => 0,
        };
    }

    public static int GetIconCount(int amount) => amount switch
    {
        < 100 => 5,
        < 1000 => 8,
        < 10000 => 12,
        _ => 15,
    };

    /// <summary>For the reward popup, with the items that it shows now or later.</summary>
    public void PrepareFromRewardItems(List<Item> items)
    {
        m_newestReward = items;
        foreach (var item in items)
        {
            if (!CurrencyFlyIds.TryFromItemTid(item.tid, out var type))
            {
                continue;
            }
            if (FindPending(type, reward: null) is { } known)
            {
                // The popup had to be loaded first, and the change has reached the player's data meanwhile.
                known.Reward = items;
                continue;
            }
            PreparePending(type, item.num, GetCurrentDisplayValue(type), item.tid);
        }
    }

    /// <summary>For changes that the server reports, before they reach the player's data. Those that a popup shows are known already.</summary>
    public void PrepareFromChangeInfo(List<ChangeInfo>? changeInfo)
    {
        foreach (var change in changeInfo ?? [])
        {
            var type = (CurrencyFlyType)change.cat;
            if (Enum.IsDefined(type) && change is { old1: { } before, new1: { } after } && after > before
                && FindPending(type, m_newestReward) == null)
            {
                PreparePending(type, ClampToInt(after - before), ClampToInt(before), CurrencyFlyIds.ToItemTid(type));
            }
        }
    }

    public void PreparePending(CurrencyFlyType type, int amount, int displayValue, int itemTid)
    {
        if (amount <= 0)
        {
            return;
        }
        m_flies.Add(new PendingFly(type, amount, displayValue, itemTid) { Reward = m_newestReward });
        ZyLog.LogFormat(LogModule.Sys, "[CurrencyFly] PreparePending type={0}, amount={1}, display={2}, tid={3}", type, amount, displayValue, itemTid);
        EventManager.sendEvent(EventName.User_BaseInfo_Changed);
    }

    /// <summary>Lets fly what was prepared.</summary>
    /// <param name="reward">What the popup has shown; without it everything flies.</param>
    /// <param name="originScreenPoints">The pixels where each currency starts; without one it starts near the middle.</param>
    public void PlayOnRewardClose(List<Item>? reward = null, IReadOnlyDictionary<CurrencyFlyType, Vector2>? originScreenPoints = null)
    {
        if (reward == null || reward == m_newestReward)
        {
            m_newestReward = null;
        }
        PendingFly[] batch = [.. m_flies.Where(fly => !fly.IsFlying && (reward == null || fly.Reward == null || fly.Reward == reward))];
        if (batch.Length == 0)
        {
            ZyLog.LogWarning(LogModule.Sys, "[CurrencyFly] PlayOnRewardClose skipped: no pending flies.");
            return;
        }
        ZyLog.LogFormat(LogModule.Sys, "[CurrencyFly] PlayOnRewardClose pending={0}, origins={1}", batch.Length, originScreenPoints?.Count ?? 0);
        Array.ForEach(batch, static fly => fly.IsFlying = true);
        var topBar = ComTop.FindActive();
        var remainingBatches = batch.Length;
        foreach (var pending in batch)
        {
            var target = topBar?.GetFlyTarget(CurrencyFlyIds.ToTopBarType(pending.Type));
            if (target == null)
            {
                FinishBatch();
                continue;
            }
            PlayBatch(pending, ResolveOriginLocal(pending.Type, originScreenPoints), target, FinishBatch);
        }

        void FinishBatch()
        {
            remainingBatches--;
            if (remainingBatches == 0)
            {
                ClearDeferred(batch);
            }
        }
    }

    /// <summary>The amount to show in place of the real one while the currency has not landed.</summary>
    public bool TryGetDeferredDisplay(CurrencyFlyType type, out int value)
    {
        var first = m_flies.Find(fly => fly.Type == type);
        value = first?.DeferredDisplayValue ?? 0;
        return first != null;
    }

    public bool ShouldDeferDisplay(CurrencyFlyType type) => TryGetDeferredDisplay(type, out _);

    public bool HasPending(CurrencyFlyType type) => m_flies.Exists(fly => fly.Type == type && !fly.IsFlying);

    protected override void Created()
    {
        m_flyRoot = CreateFullScreen("FlyRoot", Object);
        SceneObject template = new("CurrencyFlyIcon", Template.Holder(World));
        template.Add<Box>();
        template.Add<CanvasGroup>();
        template.Add<Image>();
        template.Add<CurrencyFlyIcon>();
        m_iconPool = new ObjectPool<CurrencyFlyIcon>(template, m_flyRoot, FirstIcons);
        EventManager.addEvent(EventName.System_Logout, LandAtOnce);
    }

    /// <summary>The bar that it all flies to has gone with its player.</summary>
    private void LandAtOnce()
    {
        foreach (var icon in m_iconPool.GetAllObject())
        {
            icon.KillSequence();
            m_iconPool.ReturnObject(icon);
        }
        m_activeIconCount = 0;
        m_newestReward = null;
        m_flies.Clear();
        AudioManager.Instance?.StopSound("currency_pop");
        AudioManager.Instance?.StopSound("currency_fly");
    }

    private PendingFly? FindPending(CurrencyFlyType type, List<Item>? reward) =>
        m_flies.Find(fly => fly.Type == type && !fly.IsFlying && fly.Reward == reward);

    private void PlayBatch(PendingFly pending, Vector2 origin, Box target, Action onBatchComplete)
    {
        var sprite = AssetBundleManager.Instance.GetItemSprite(pending.ItemTid) ?? target.Get<Image>()?.Sprite;
        if (sprite == null)
        {
            ZyLog.LogWarning(LogModule.Sys, $"[CurrencyFly] sprite missing, tid={pending.ItemTid}");
            onBatchComplete();
            return;
        }
        var goal = m_flyRoot.ToLocal(target.Object.ToWorldPoint(target.Rect.Centre));
        if (Vector2.Distance(origin, goal) < 8)
        {
            ZyLog.LogWarning(LogModule.Sys, $"[CurrencyFly] origin too close to target, type={pending.Type}, origin={origin}, target={goal}");
        }
        AudioManager.Instance?.PlaySound("currency_pop", isLoop: true);
        var iconCount = GetIconCount(pending.Amount);
        var completedIcons = 0;
        var isFlying = false;
        for (var i = 0; i < iconCount; i++)
        {
            var icon = m_iconPool.GetObject();
            icon.Object.MoveToFront();
            icon.Setup(sprite, IconSize);
            m_activeIconCount++;
            icon.Play(origin, goal, ScatterRadius, ScatterDuration, HoldDuration, FlyDuration, FlyLift, i * StaggerDelay, OnFlying, () => OnIconDone(icon));
        }

        void OnFlying()
        {
            if (!isFlying)
            {
                isFlying = true;
                AudioManager.Instance?.StopSound("currency_pop");
                AudioManager.Instance?.PlaySound("currency_fly", isLoop: true);
            }
        }

        void OnIconDone(CurrencyFlyIcon icon)
        {
            m_activeIconCount--;
            m_iconPool.ReturnObject(icon);
            if (completedIcons++ == 0)
            {
                PunchTarget(target);
            }
            if (completedIcons == iconCount)
            {
                if (!IsPlaying)
                {
                    AudioManager.Instance?.StopSound("currency_fly");
                }
                onBatchComplete();
            }
        }
    }

    private static void PunchTarget(Box target)
    {
        if (target.IsAlive())
        {
            // To its end: a punch that breaks off would leave the slot larger for good.
            target.World.Tweens.Kill(target.Object, complete: true);
            target.Object.PunchScale(new Vector2(0.15f), 0.22f, vibrato: 4, elasticity: 0.6f);
        }
    }

    private void ClearDeferred(PendingFly[] batch)
    {
        m_flies.RemoveAll(batch.Contains);
        EventManager.sendEvent(EventName.User_BaseInfo_Changed);
    }

    private Vector2 ResolveOriginLocal(CurrencyFlyType type, IReadOnlyDictionary<CurrencyFlyType, Vector2>? originScreenPoints)
    {
        if (originScreenPoints == null || !originScreenPoints.TryGetValue(type, out var pixel))
        {
            pixel = new Vector2(0.5f * World.Screen.Width, 0.45f * World.Screen.Height);
        }
        return PositionTools.ScreenPointToUILocalPoint(m_flyRoot.Box!, pixel);
    }

    private static SceneObject CreateFullScreen(string name, SceneObject parent)
    {
        SceneObject made = new(name, parent);
        made.Add<Box>().FillParent();
        return made;
    }

    // Experience is larger than what a slot can show.
    private static int ClampToInt(long value) => (int)Math.Clamp(value, 0, int.MaxValue);
}

using MessageStruct;

namespace Game;

// The windows that open by themselves, and what the player has seen.
public sealed partial class GrowthPackManager
{
    private const string EntryViewedPackKeyPrefix = "GrowthPack_EntryViewed_";
    private const string PopViewedPackKeyPrefix = "GrowthPack_Viewed_";

    private readonly Queue<MsgGrowthPack> m_popQueue = [];
    private Routine? m_popRoutine;
    private bool m_popShowing;

    /// <summary>A reward for a purchase is about to open.</summary>
    private bool m_waitingForPurchaseReward;

    private static int CurrentAccountId => UserManager.Current is { UserId: > 0 } user ? user.UserId : GlobalData.Instance.myUid;

    /// <summary>A battle would go on behind the window.</summary>
    private bool IsPopBlocked => GlobalData.Instance.CurScene != SceneType.Hall
        || m_popShowing || m_waitingForPurchaseReward || UiConfig.Rewards.Any(UiManager.Instance.IsUiValid);

    /// <summary>The player has looked at the list of offers.</summary>
    public void MarkAllPacksViewed()
    {
        AddViewed(EntryViewedPackKeyPrefix, m_packs.Where(static pack => !IsExpired(pack)).Select(static pack => pack.pack_id));
        RedPointManager.Instance.CheckRedPoint(RedPointType.HallMain_GrowthPack);
    }

    /// <summary>Keeps a record of the offers whose window has opened. It holds none back.</summary>
    public void MarkPopViewed(int packId) => AddViewed(PopViewedPackKeyPrefix, [packId]);

    /// <summary>Makes room for the reward. True when an offer was open; the next one then waits for the reward's end.</summary>
    public bool ClosePurchasePopForReward()
    {
        if (UiManager.Peek?.IsUiValid(UiConfig.UiGrowthPackPop) != true)
        {
            return false;
        }
        m_waitingForPurchaseReward = true;
        UiManager.Instance.Hide(UiConfig.UiGrowthPackPop);
        return true;
    }

    public void ReleasePurchaseRewardWait() => m_waitingForPurchaseReward = false;

    /// <summary>Offers that the player has not looked at yet.</summary>
    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        if (node.m_type != RedPointType.HallMain_GrowthPack)
        {
            return 0;
        }
        var viewed = ReadViewed(EntryViewedPackKeyPrefix);
        return m_packs.Count(pack => !IsExpired(pack) && !viewed.Contains(pack.pack_id));
    }

    private static void AddViewed(string keyPrefix, IEnumerable<int> packIds)
    {
        var viewed = ReadViewed(keyPrefix);
        var count = viewed.Count;
        viewed.UnionWith(packIds);
        if (viewed.Count > count)
        {
            Storage.Preferences.Set(keyPrefix + CurrentAccountId, string.Join(',', viewed));
        }
    }

    private static HashSet<int> ReadViewed(string keyPrefix) =>
    [
        .. Storage.Preferences.GetString(keyPrefix + CurrentAccountId).Split(',')
            .Select(static id => int.TryParse(id, out var number) ? number : 0).Where(static id => id != 0),
    ];

    private IEnumerator<Wait> ShowPops()
    {
        yield return Wait.Frame;
        while (m_popQueue.Count > 0)
        {
            yield return Wait.Until(() => !IsPopBlocked);
            var pack = m_popQueue.Dequeue();
            if (IsExpired(pack))
            {
                continue;
            }
            m_popShowing = true;
            UiManager.Instance.Show<UiGrowthPackPop>(UiConfig.UiGrowthPackPop, pop =>
            {
                pop.SetPack(pack);
                MarkPopViewed(pack.pack_id);
            });
            yield return Wait.Until(() => !m_popShowing);
            yield return Wait.Frame;
        }
        m_popRoutine = null;
    }

    private void OnUiHidden(UiConfigStruct screen)
    {
        if (screen.name == UiConfig.UiGrowthPackPop.name)
        {
            m_popShowing = false;
        }
        else if (screen.name == UiConfig.UiGetReward.name || screen.name == UiConfig.UiGetShopReward.name)
        {
            m_waitingForPurchaseReward = false;
        }
    }

    private void StopPops()
    {
        m_popRoutine?.Stop();
        m_popRoutine = null;
        m_popQueue.Clear();
        m_popShowing = m_waitingForPurchaseReward = false;
        UiManager.Instance.HideIfOpen(UiConfig.UiGrowthPackPop);
        UiManager.Instance.HideIfOpen(UiConfig.UiGrowthPack);
    }
}

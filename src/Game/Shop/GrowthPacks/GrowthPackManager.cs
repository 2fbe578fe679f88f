using MessageStruct;

namespace Game;

/// <summary>
/// The offers that the server makes to this player for a short time, each for one tower or hero. New ones pop up by themselves, one after
/// another, only in the hall and never over a reward.
/// </summary>
public sealed partial class GrowthPackManager : Manager<GrowthPackManager>, IRedPointChecker
{
    private readonly List<MsgGrowthPack> m_packs = [];

    /// <summary>Pushed while an answer was on its way, which may not know them yet.</summary>
    private readonly List<MsgGrowthPack> m_pushedPacks = [];
    private bool m_requesting;
    private bool m_refreshAfterRequest;
    private double m_nextExpiryCheck;

    public IReadOnlyList<MsgGrowthPack> Packs => m_packs;

    public bool HasAvailablePacks => m_packs.Count > 0;

    public static bool IsExpired(MsgGrowthPack pack) =>
        pack.remain_time >= 1 && World.Current.Clock.Utc.ToUnixTimeSeconds() >= pack.remain_time;

    public override void Init()
    {
        base.Init();
        EventManager.addEvent(EventName.System_On_LoginComplete, RequestPacks, m_eventList);
        EventManager.addEvent(EventName.System_Logout, OnLogout, m_eventList);
        EventManager.addEvent<S_To_C_2005>(EventName.Msg_GrowthPackPush, push => OnPush(push.growth_pop), m_eventList);
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, OnUiHidden, m_eventList);
    }

    /// <summary>Asks for the offers. Any number of calls during a request lead to one more after it.</summary>
    public void RequestPacks()
    {
        if (m_requesting)
        {
            m_refreshAfterRequest = true;
            return;
        }
        if (UserManager.Current is not { UserId: > 0 })
        {
            return;
        }
        m_requesting = true;
        m_pushedPacks.Clear();
        SocketManager.Instance.SendMsg(static () => new C_To_S_1062(), OnPacks);
    }

    /// <summary>True when some offers have ended since the last look.</summary>
    public bool RefreshExpiredPacks()
    {
        if (m_packs.RemoveAll(IsExpired) == 0)
        {
            return false;
        }
        NotifyPacksChanged();
        RequestPacks();
        return true;
    }

    protected override void Update()
    {
        if (Clock.RealTime >= m_nextExpiryCheck)
        {
            m_nextExpiryCheck = Clock.RealTime + 1;
            RefreshExpiredPacks();
        }
    }

    private static void NotifyPacksChanged()
    {
        EventManager.sendEvent(EventName.GrowthPack_Changed);
        RedPointManager.Instance.CheckRedPoint(RedPointType.HallMain_GrowthPack);
    }

    private void OnPacks(S_To_C_1062 reply)
    {
        m_requesting = false;
        if (reply.ret != 1)
        {
            ZyLog.LogWarning(LogModule.Net, "1062 growth packs failed: " + reply.info);
            return;
        }
        m_packs.Clear();
        m_packs.AddRange((reply.growth_packs ?? []).Where(static pack => !IsExpired(pack)));
        m_pushedPacks.ForEach(UpsertPack);
        m_pushedPacks.Clear();
        NotifyPacksChanged();
        if (m_refreshAfterRequest)
        {
            m_refreshAfterRequest = false;
            RequestPacks();
        }
    }

    private void UpsertPack(MsgGrowthPack pack)
    {
        var index = m_packs.FindIndex(known => known.pack_id == pack.pack_id);
        if (IsExpired(pack))
        {
            return;
        }
        if (index < 0)
        {
            m_packs.Add(pack);
        }
        else
        {
            m_packs[index] = pack;
        }
    }

    private void OnPush(List<MsgGrowthPack>? packs)
    {
        packs = packs?.FindAll(static pack => !IsExpired(pack)) ?? [];
        if (packs.Count == 0)
        {
            return;
        }
        foreach (var pack in packs)
        {
            UpsertPack(pack);
            m_popQueue.Enqueue(pack);
        }
        RequestPacks();
        m_pushedPacks.AddRange(packs);
        NotifyPacksChanged();
        m_popRoutine ??= StartRoutine(ShowPops());
    }

    private void OnLogout()
    {
        m_requesting = m_refreshAfterRequest = false;
        m_packs.Clear();
        m_pushedPacks.Clear();
        StopPops();
        NotifyPacksChanged();
    }
}

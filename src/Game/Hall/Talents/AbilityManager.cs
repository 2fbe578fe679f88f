using MessageStruct;

namespace Game;

/// <summary>The tree of talents: which ones can be learned, what the learned ones add up to, and the requests to learn and forget.</summary>
public sealed class AbilityManager : IRedPointChecker
{
    /// <summary>Each kind of talent has its buff, at its number beyond this.</summary>
    private const int FirstBuff = 30000;

    /// <summary>The part of the hall where they are learned, which opens some time after the others.</summary>
    private const string Feature = "ability";

    private const int Learn = 1;
    private const int Forget = 2;

    private const string NotReachedKey = "a6d9a564-c6e2-4545-bb12-4527cafdcfb9";
    private const string NothingToForgetKey = "5d39f0bc-7387-4b1d-b107-30425b9f3fa4";

    // What the server answers when it refuses.
    private static readonly Dictionary<int, string> s_learnRefusals = new()
    {
        [-2] = "93dc40e3-c81b-4ff5-960e-7ed4f01594dc",
        [-1] = "6834555e-bc8b-48a2-b052-5b55f0b453cb",
        [0] = "d60e4f3d-0518-4fd9-99d7-4a518c4fe6c5",
    };

    private static readonly Dictionary<int, string> s_forgetRefusals = new()
    {
        [-1] = NothingToForgetKey,
        [0] = "7b78b559-91fd-44c2-bc87-331f21638bd0",
    };

    private readonly Dictionary<int, AbilityState> m_abilityDic = [];
    private readonly List<BuffBase> m_abilityBuffs = [];

    private AbilityManager()
    {
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => OnAbilityInfoChanged());
        EventManager.addEvent(EventName.Ability_InfoChanged, OnAbilityInfoChanged);
        EventManager.addEvent(EventName.System_Logout, ClearForLogout);
        // What talents cost.
        EventManager.addEvent(EventName.User_ItemList_Changed, CheckRedPoint);
        EventManager.addEvent(EventName.User_BaseInfo_Changed, CheckRedPoint);
        EventManager.addEvent<string, bool>(EventName.Feature_Unlock_Changed, OnFeatureChanged);
    }

    public static AbilityManager Instance => GameService<AbilityManager>.Get(static () => new AbilityManager());

    /// <summary>The learned talents as the server sent them, the root included. Null before the login.</summary>
    public List<int>? m_LastAbilityInfo => UserManager.Current?.Ability;

    /// <summary>At least one.</summary>
    public bool HasLearned => m_LastAbilityInfo is { Count: > 1 };

    /// <summary>There is a talent within reach that the player can pay.</summary>
    public bool CanLearn => UserManager.Current is { } user && m_abilityDic.Keys.Any(id => IsInReach(id, user));

    /// <summary>Has the talents counted from the first login on.</summary>
    public void Init()
    {
    }

    public AbilityState GetAbilityNodeState(int abilityID) => m_abilityDic.GetValueOrDefault(abilityID, AbilityState.UNKNOW);

    /// <summary>The row of the buff that talents of a kind add up to.</summary>
    public static int GetBuffId(int abilityType) => FirstBuff + abilityType;

    /// <summary>What the talents bring into a battle, one buff for each kind. Whoever puts them on a unit makes copies.</summary>
    public List<BuffBase> GetAbilityBuffs() => m_abilityBuffs;

    public void UpgradeAbility(int abilityNodeID)
    {
        if (m_LastAbilityInfo == null || CsvConfigManager.GetConfig<CsvAbilityTree>(abilityNodeID) == null)
        {
            return;
        }
        if (GetAbilityNodeState(abilityNodeID) != AbilityState.LOCK)
        {
            UiToast.ShowText(NotReachedKey);
            return;
        }
        Send(new C_To_S_1022 { cat = Learn, ability_id = abilityNodeID }, "天赋升级失败！", s_learnRefusals, "ability_upgraded_once");
    }

    public void ForgetAllAbility()
    {
        if (m_LastAbilityInfo == null)
        {
            return;
        }
        if (!HasLearned)
        {
            UiToast.ShowText(NothingToForgetKey);
            return;
        }
        Send(new C_To_S_1022 { cat = Forget }, "天赋重置失败！", s_forgetRefusals, guideEvent: null);
    }

    public void OnAbilityInfoChanged()
    {
        if (m_LastAbilityInfo is not { } learned)
        {
            return;
        }
        var reached = GetReachedNodes(learned);
        m_abilityDic.Clear();
        foreach (var node in CsvConfigManager.GetConfig<CsvAbilityTree>())
        {
            var state = reached.Contains(node.ID) || node.AbilityType == CsvAbilityTree.Root ? AbilityState.UNLOCKED
                : learned.Contains(node.ParentNode) ? AbilityState.LOCK
                : AbilityState.UNKNOW;
            if (!m_abilityDic.TryAdd(node.ID, state))
            {
                ZyLog.LogError(LogModule.Sys, "AbilityTree有重复的节点");
            }
        }
        StatisticsAttribute(reached);
        EventManager.sendEvent(EventName.Ability_UI_Update);
        CheckRedPoint();
    }

    public void ClearForLogout()
    {
        m_abilityDic.Clear();
        m_abilityBuffs.Clear();
    }

    /// <summary>How many talents can be learned and paid now.</summary>
    /// <param name="param">The talents to look at; without them all.</param>
    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        if (node.m_type == RedPointType.ComActionBar_Ability)
        {
            return !FeatureUnlockManager.Instance.IsUnlocked(Feature) || UserManager.Current is not { } user ? 0
                : param?.Count(id => IsInReach((int)id, user)) ?? m_abilityDic.Keys.Count(id => IsInReach(id, user));
        }
        ZyLog.LogError(LogModule.Tmp, $"[AbiliManagerRedpointChecker]:无法检查{node.m_type}类型的红点");
        return 0;
    }

    private bool IsInReach(int id, UserData user) => GetAbilityNodeState(id) == AbilityState.LOCK
        && (CsvConfigManager.GetConfig<CsvAbilityTree>(id)?.CostItem ?? []).All(cost => user.GetItemCount(cost[0]) >= cost[1]);

    private static void OnFeatureChanged(string feature, bool isOpen)
    {
        if (feature == Feature)
        {
            CheckRedPoint();
        }
    }

    private static void CheckRedPoint() => RedPointManager.Instance.CheckRedPoint(RedPointType.ComActionBar_Ability);

    private static void Send(C_To_S_1022 request, string warning, Dictionary<int, string> refusals, string? guideEvent) =>
        SocketManager.Instance.SendMsg(() => request, reply =>
        {
            if (reply.ret == 1)
            {
                UserManager.Current?.SetAbilityData(reply.node_list);
                if (guideEvent != null)
                {
                    GuideManager.Instance.NotifyGameEvent(guideEvent);
                }
                return;
            }
            ZyLog.LogWarning(LogModule.Sys, warning);
            if (refusals.TryGetValue(reply.ret, out var text))
            {
                UiToast.ShowText(text);
            }
            else
            {
                UiToast.ShowTrouble(reply.ret, reply.info);
            }
        });

    /// <summary>The learned talents and all between them and the root, which is not among them.</summary>
    private static List<int> GetReachedNodes(List<int> learned)
    {
        List<int> reached = [];
        foreach (var id in learned)
        {
            var at = id;
            while (!reached.Contains(at))
            {
                if (CsvConfigManager.GetConfig<CsvAbilityTree>(at) is not { } node)
                {
                    ZyLog.LogError(LogModule.Sys, $"AbilityTree没有节点{at}");
                    break;
                }
                if (node.AbilityType == CsvAbilityTree.Root)
                {
                    break;
                }
                reached.Add(at);
                at = node.ParentNode;
            }
        }
        return reached;
    }

    /// <summary>Talents of one kind add up to one buff.</summary>
    private void StatisticsAttribute(List<int> nodes)
    {
        m_abilityBuffs.Clear();
        var totals = nodes.Select(static id => CsvConfigManager.GetConfig<CsvAbilityTree>(id)!)
            .Select(static node => (node.AbilityType, Value: CsvConfigManager.GetConfig<CsvAbilityNode>(node.AbilityType)?.ValueAt(node.AbilityLevel)))
            .Where(static talent => talent.Value != null)
            .GroupBy(static talent => talent.AbilityType, static (type, talents) => (Type: type, Sum: talents.Sum(static talent => talent.Value!.Value)))
            .ToList();
        foreach (var (type, sum) in totals)
        {
            if (BuffManager.CsvIdToBuff(GetBuffId(type), [sum]) is { } buff)
            {
                m_abilityBuffs.Add(buff);
            }
        }
        if (ZyLog.IsEnabled(LogModule.Tmp))
        {
            var lines = totals.Select(static total => $"{total.Type}最终加成为:{total.Sum}%");
            ZyLog.Log(LogModule.Tmp, $"<color=green>{string.Join('\n', lines.Prepend("天赋属性加成："))}</color>");
        }
    }
}

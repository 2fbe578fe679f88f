using MessageStruct;

namespace Game;

/// <summary>Knows how far the player is with each quest, as the server last told it, and claims what they pay.</summary>
public sealed class QuestManager : Manager<QuestManager>, IRedPointChecker
{
    /// <summary>A tab of the quest list is the type of its quests without this.</summary>
    public const int FirstTabType = 2;

    private static readonly RedPointType[] m_badges =
        [RedPointType.Quest_Daily, RedPointType.Quest_Weekly, RedPointType.Quest_Achive, RedPointType.SeasonPass_Quest];

    private readonly Dictionary<int, QuestData> m_questData = [];

    private Deadline m_newDailyQuests;
    private Deadline m_newWeeklyQuests;
    private Deadline m_newSeasonQuests;

    /// <summary>Seconds until the quests begin anew; so are the next two.</summary>
    public long Last_dailyQuest_countdown => m_newDailyQuests.Left;

    public long Last_weeklyQuest_countdown => m_newWeeklyQuests.Left;

    public long Last_seasonPassQuest_countdown => m_newSeasonQuests.Left;

    public override void Init()
    {
        base.Init();
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, InitQuestData, m_eventList);
        EventManager.addEvent(EventName.System_Logout, ClearForLogout, m_eventList);
        EventManager.addEvent<object>(EventName.System_Net_ReceiveQuestAward, OnRecieve, m_eventList);
        EventManager.addEvent<UpdateQuest>(EventName.System_Net_UpdateQuest, UpdateQuest, m_eventList);
    }

    public void InitQuestData(CustomUser profile)
    {
        ClearForLogout();
        Update_Quest(profile.guide_quest);
        Update_Quest(profile.daily_quest);
        Update_Quest(profile.weekly_quest);
        Update_Quest(profile.achievement);
        Update_Quest(profile.season_pass_quest);
        // What the badges count next has to differ from before, or the buttons above them would stay as they are.
        CheckBadges();
        RequestServerUpdateQuest(0);
    }

    /// <summary>When question or answer is lost, what is known stays.</summary>
    /// <param name="tabIndex">Comes back with the callbacks and with the event that follows.</param>
    /// <param name="onEvent">Told of the event, too.</param>
    public void RequestServerUpdateQuest(int tabIndex, Action<int>? onDone = null, Action<EventName, object[]>? onEvent = null) =>
        SocketManager.Instance.SendMsg(() => new C_To_S_1009(), reply =>
        {
            if (reply.ret != 1)
            {
                ZyLog.LogError(LogModule.Sys, "服务器请求失败！");
                return;
            }
            Update_Quest(reply.guide_quest);
            Update_Quest(reply.daily_quest);
            Update_Quest(reply.weekly_quest);
            Update_Quest(reply.achievement);
            Update_Quest(reply.season_pass_quest);
            m_newDailyQuests = new(reply.daily_refresh_time);
            m_newWeeklyQuests = new(reply.weekly_refresh_time);
            m_newSeasonQuests = new(reply.season_pass_refresh_time);
            onDone?.Invoke(tabIndex);
            EventManager.sendEvent(EventName.UI_Quest_Update, tabIndex);
            onEvent?.Invoke(EventName.UI_Quest_Update, [tabIndex]);
            CheckBadges();
        }, lost: static () => { });

    /// <summary>Quests that the list does not name stay as they are.</summary>
    public void Update_Quest(List<MsgQuest>? quests)
    {
        foreach (var quest in quests ?? [])
        {
            m_questData[quest.id] = new QuestData(quest);
        }
    }

    /// <summary>For news that come without being asked for.</summary>
    public void UpdateQuest(UpdateQuest change)
    {
        ZyLog.Log(LogModule.Sys, "更新任务");
        foreach (var quest in change.updateQuest ?? [])
        {
            if (m_questData.TryGetValue(quest.id, out var known))
            {
                known.Update(quest.id, quest.stat, quest.step);
                ZyLog.Log(LogModule.Sys, $"任务变更：修改{quest.id}-{quest.stat}-{quest.step}");
            }
            else
            {
                m_questData.Add(quest.id, new QuestData(quest));
                ZyLog.Log(LogModule.Sys, $"任务变更：添加{m_questData[quest.id]}");
            }
        }
        foreach (var quest in change.delQuest ?? [])
        {
            if (m_questData.ContainsKey(quest.id))
            {
                ZyLog.Log(LogModule.Sys, $"任务删除{quest.id}-{quest.stat}-{quest.step}");
                RemoveQuest(quest.id);
            }
        }
        EventManager.sendEvent(EventName.UI_Quest_Update, -1);
    }

    public void RemoveQuest(int questId) => m_questData.Remove(questId);

    /// <summary>Does nothing: rewards come with a push.</summary>
    public void ReceiveQuestAward(int questId, int questChartId)
    {
    }

    /// <summary>The present step; not active when the last one was claimed.</summary>
    public (bool active, Quest quest) GetQuest(CsvQuest row)
    {
        var steps = row.Value1?.Length ?? 0;
        if (steps == 0 || steps != row.RewardId?.Length || steps != row.QuestTemplate?.Length)
        {
            ZyLog.LogError(LogModule.Sys, "任务：step长度不匹配");
            return default;
        }
        var known = m_questData.GetValueOrDefault(row.ID) ?? new QuestData(row.ID, 0, 0);
        if (known.Step >= steps)
        {
            if (known.Step > steps)
            {
                ZyLog.LogError(LogModule.Sys, "任务：服务器数据异常");
            }
            return default;
        }
        return (true, StepOf(row, known.Step) with { progress = known.Stat });
    }

    /// <summary>The last step, as a finished quest shows it.</summary>
    public static Quest GetFinishedQuestInfo(CsvQuest row)
    {
        var last = StepOf(row, Math.Max((row.Value1?.Length ?? 0) - 1, 0));
        return last with { progress = last.value };
    }

    public void GetReward(int questId)
    {
        ZyLog.Log(LogModule.Sys, $"领取任务奖励：{questId}");
        if (CsvConfigManager.GetConfig<CsvQuest>(questId) is { } row)
        {
            SocketManager.Instance.SendMsg(() => new C_To_S_1004 { actType = 1, quest_id = questId }, reply =>
            {
                ZyLog.Log(LogModule.Sys, reply.ret == 1
                    ? $"收到1004回复，获取奖励：{string.Join(',', row.RewardId ?? [])}奖励信息：{reply.info}"
                    : $"收到1004回复，获取奖励失败：{reply.ret}错误信息：{reply.info}");
                OnClaimed(reply.ret, reply.info, row.QuestType);
            });
        }
    }

    public void GetAllReward(int questType) => SocketManager.Instance.SendMsg(() => new C_To_S_1010 { quest_type = questType }, reply =>
    {
        ZyLog.Log(LogModule.Sys, reply.ret == 1
            ? $"收到1010回复，获取所有奖励: {questType}奖励信息：{reply.info}"
            : $"收到1010回复，获取奖励失败：{reply.ret}错误信息：{reply.info}");
        OnClaimed(reply.ret, reply.info, questType);
    });

    /// <summary>Counts the quests whose reward waits.</summary>
    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        var tab = Array.IndexOf(m_badges, node.m_type);
        if (tab < 0)
        {
            ZyLog.LogWarning(LogModule.Sys, $"[QuestRedPointChecker]:无法处理{node.m_type}类型红点的检查请求");
            return 0;
        }
        return m_questData.Values.Count(quest =>
            CsvConfigManager.GetConfig<CsvQuest>(quest.QuestId) is { Value1: { } values } row
            && row.QuestType == tab + FirstTabType
            && quest.Step < values.Length
            && quest.Stat >= values[quest.Step]);
    }

    private static Quest StepOf(CsvQuest row, int step) => new()
    {
        quest_id = row.ID,
        quest_type = row.QuestType,
        quest_template_id = row.QuestTemplate?.ElementAtOrDefault(step) ?? 0,
        reward_id = row.RewardId?.ElementAtOrDefault(step) ?? 0,
        value = row.Value1?.ElementAtOrDefault(step) ?? 0,
    };

    private static void CheckBadges() => Array.ForEach(m_badges, static badge => RedPointManager.Instance.CheckRedPoint(badge));

    /// <summary>The answer of servers that give rewards without a push. Nothing is left to do.</summary>
    private static void OnRecieve(object response)
    {
    }

    /// <summary>The reward itself comes with a push.</summary>
    private void OnClaimed(int ret, string? info, int questType)
    {
        if (ret == 1)
        {
            RequestServerUpdateQuest(questType - FirstTabType);
        }
        else
        {
            UiToast.ShowReason(info, CommonTextKeys.ClaimFailed);
        }
    }

    private void ClearForLogout()
    {
        m_questData.Clear();
        m_newDailyQuests = m_newWeeklyQuests = m_newSeasonQuests = default;
    }
}

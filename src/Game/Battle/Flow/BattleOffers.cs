namespace Game;

/// <summary>
/// What the player may choose in a battle. Each offer pauses the game; the next one waits until it is answered. The basket of an elite
/// does not wait.
/// </summary>
public sealed class BattleOffers
{
    private const string Stage1BattleIntroGuideKey = "guide_stage1_battle_intro";
    private const int StartPicksAfterIntro = 2;

    /// <summary>The player shall see what his revival has done before he is asked again.</summary>
    private const float GameRevivalBuffQueueResumeDelay = 2;

    private readonly GameManager m_battle;
    private readonly BuffManager m_buffs;

    // True for an offer of towers only.
    private readonly Queue<bool> m_waiting = [];
    private bool m_isOpen;
    private int m_pendingInitialBuffCount;
    private Routine? m_revivalHold;

    public BattleOffers(GameManager battle, BuffManager buffs, EventManager.EventHandlerList events)
    {
        (m_battle, m_buffs) = (battle, buffs);
        EventManager.addEvent<int, bool>(EventName.Game_Select_Buff, OnSelect, events);
        EventManager.addEvent<int>(EventName.Game_Player_Level_Up, _ => GetBuff(), events);
        EventManager.addEvent(EventName.Game_Buff_Custom, CustomGetBuff, events);
        EventManager.addEvent(EventName.Game_Buff_Refresh, OnBuffRefresh, events);
        EventManager.addEvent<string>(EventName.Guide_Group_Finish, OnGuideGroupFinish, events);
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_Die, OnEnemyDie, events);
    }

    private static bool IsIntroGuideRunning => GuideManager.Peek?.GetCurrentGuideKey() == Stage1BattleIntroGuideKey;

    /// <summary>Offers what the stage begins with; a new player learns first what it is about.</summary>
    public void GrantStartPicks()
    {
        if (IsIntroGuideRunning)
        {
            m_pendingInitialBuffCount += StartPicksAfterIntro;
            return;
        }
        Repeat(CsvConfigManager.GetConfig<CsvGameStage>(m_battle.CurStage)?.StartBuff ?? 0);
    }

    public void GetBuff() => Add(isOfTowers: false);

    public void CustomGetBuff() => Add(isOfTowers: true);

    /// <summary>Opens the next offer unless something else has the player's attention.</summary>
    public void InvokeBuff()
    {
        while (!m_isOpen && m_revivalHold == null && !m_battle.End.HasBegun && m_waiting.TryDequeue(out var isOfTowers))
        {
            Open(isOfTowers);
        }
    }

    public void HoldAfterRevival()
    {
        Stop();
        m_revivalHold = m_battle.StartRoutine(Hold());
    }

    public void Stop()
    {
        m_revivalHold?.Stop();
        m_revivalHold = null;
    }

    private void Repeat(int count)
    {
        for (var i = 0; i < count; i++)
        {
            GetBuff();
        }
    }

    private void Add(bool isOfTowers)
    {
        m_waiting.Enqueue(isOfTowers);
        InvokeBuff();
    }

    private void Open(bool isOfTowers)
    {
        if (GlobalData.Instance.SkipBuff)
        {
            return;
        }
        var offer = isOfTowers ? m_buffs.GetRandomTowerBuffs() : m_buffs.GetRandomBuffs();
        // Nothing to choose from: a pause would never end.
        if (offer.Count == 0)
        {
            return;
        }
        m_isOpen = true;
        GlobalData.Instance.Pause();
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
        EventManager.sendEvent(EventName.Game_Buff_Random, offer, GameData.Instance.HasSpecialBuff, isOfTowers);
    }

    private void OnBuffRefresh()
    {
        var offer = m_buffs.GetRandomBuffs();
        if (offer.Count > 0)
        {
            EventManager.sendEvent(EventName.Game_Buff_Random, offer, GameData.Instance.HasSpecialBuff, false);
        }
    }

    private void OnSelect(int buffRuntimeId, bool goesOn)
    {
        m_isOpen = false;
        m_buffs.OnSelectBuff(buffRuntimeId);
        if (goesOn)
        {
            GlobalData.Instance.Resume(-1);
            InvokeBuff();
        }
    }

    private void OnGuideGroupFinish(string guideKey)
    {
        if (guideKey != Stage1BattleIntroGuideKey || m_pendingInitialBuffCount == 0)
        {
            return;
        }
        var count = m_pendingInitialBuffCount;
        m_pendingInitialBuffCount = 0;
        if (!m_battle.End.HasBegun)
        {
            Repeat(count);
        }
    }

    private void OnEnemyDie(int runtimeId, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        // The kill that wins the battle brings nothing more.
        if ((type & EnemyType.Elite) == 0 || source == EnemySpawnSource.Resurrection || m_battle.End.HasBegun)
        {
            return;
        }
        if (m_buffs.GetBossRewardBuffs() is not { Count: 4 } basket)
        {
            return;
        }
        EventManager.sendEvent(EventName.Game_Triggered_Boss_Reward);
        GlobalData.Instance.Pause();
        GameManager.Screens.OfferBossReward(basket[..3], basket[3], () => Take(basket), GoOn);
    }

    private void Take(List<BuffBase> basket)
    {
        basket[..3].ForEach(m_buffs.ActivateEffectBuff);
        m_buffs.AddEnemyBuff(basket[3]);
        GoOn();
    }

    private void GoOn()
    {
        GlobalData.Instance.Resume(-1);
        InvokeBuff();
    }

    private IEnumerator<Wait> Hold()
    {
        yield return Wait.RealSeconds(GameRevivalBuffQueueResumeDelay);
        m_revivalHold = null;
        InvokeBuff();
    }
}

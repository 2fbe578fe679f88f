/*
 * Turns battle events into questions for the player and carries out what he chooses. Level-ups,
 * custom requests and dead elites put a prepare function into the battle's question queue, which
 * draws the cards only when its turn comes, so a draw comes after the earlier answers. Time then
 * stands still until Answered is called, either by OnSelect or by the callbacks of the basket.
 */
namespace Game;

/// <summary>What the player may choose in a battle: boosts with each level, towers at the beginning, and the baskets of elites.</summary>
public sealed class BattleOffers
{
    private const string Stage1BattleIntroGuideKey = "guide_stage1_battle_intro";
    private const int StartPicksAfterIntro = 2;

    private readonly GameManager m_battle;
    private readonly BuffManager m_buffs;
    private int m_pendingInitialBuffCount;

    // What lies before the player, or lay there last.
    private BuffBase[] m_cards = [];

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
            // Takes the place of the stage's StartBuff. Nothing is queued until OnGuideGroupFinish
            // hands this count to Repeat.
            m_pendingInitialBuffCount += StartPicksAfterIntro;
            return;
        }
        Repeat(CsvConfigManager.GetConfig<CsvGameStage>(m_battle.CurStage)?.StartBuff ?? 0);
    }

    public void GetBuff() => m_battle.Questions.Ask(() => Offer(() => m_buffs.GetRandomBuffs(), isOfTowers: false));

    public void CustomGetBuff() => m_battle.Questions.Ask(() => Offer(m_buffs.GetRandomTowerBuffs, isOfTowers: true));

    private void Repeat(int count)
    {
        for (var i = 0; i < count; i++)
        {
            GetBuff();
        }
    }

    /// <summary>
    /// Null makes the queue go on to the next question without showing anything. With SkipBuff set,
    /// nothing is even drawn.
    /// </summary>
    private Action? Offer(Func<List<BuffBase>> draw, bool isOfTowers) =>
        GlobalData.Instance.SkipBuff || draw() is not { Count: > 0 } offer ? null : () => Show(offer, isOfTowers);

    private void Show(List<BuffBase> offer, bool isOfTowers)
    {
        m_cards = [.. offer];
        EventManager.sendEvent(EventName.Game_Buff_Random, offer, GameData.Instance.HasSpecialBuff, isOfTowers);
    }

    private void OnBuffRefresh()
    {
        // Swaps the cards inside the question already open, without Ask, so a single Answered
        // still closes it. An empty draw leaves the old cards in m_cards and sends no event.
        var offer = m_buffs.GetRandomBuffs(m_cards);
        if (offer.Count > 0)
        {
            Show(offer, isOfTowers: false);
        }
    }

    private void OnSelect(int buffRuntimeId, bool goesOn)
    {
        m_buffs.OnSelectBuff(buffRuntimeId);
        // Without goesOn the question stays open and the battle paused, so a later selection has
        // to bring it.
        if (goesOn)
        {
            m_battle.Questions.Answered();
        }
    }

    private void OnGuideGroupFinish(string guideKey)
    {
        if (guideKey == Stage1BattleIntroGuideKey)
        {
            var count = m_pendingInitialBuffCount;
            // Cleared before Repeat, as Ask may show a question at once; a second finish of the
            // same guide then adds nothing.
            m_pendingInitialBuffCount = 0;
            Repeat(count);
        }
    }

    private void OnEnemyDie(int runtimeId, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        // The type is tested as a bit, so an elite with further flags counts too. One that was
        // resurrected brings no second basket.
        if ((type & EnemyType.Elite) != 0 && source != EnemySpawnSource.Resurrection)
        {
            m_battle.Questions.Ask(OfferBasket);
        }
    }

    private Action? OfferBasket()
    {
        // Take relies on exactly four: the first three are activated for the player, the last goes
        // to the enemies. Any other count skips the question.
        if (m_buffs.GetBossRewardBuffs() is not { Count: 4 } basket)
        {
            return null;
        }
        return () =>
        {
            EventManager.sendEvent(EventName.Game_Triggered_Boss_Reward);
            GameManager.Screens.OfferBossReward(basket[..3], basket[3], () => Take(basket), m_battle.Questions.Answered);
        };
    }

    private void Take(List<BuffBase> basket)
    {
        basket[..3].ForEach(m_buffs.ActivateEffectBuff);
        m_buffs.AddEnemyBuff(basket[3]);
        m_battle.Questions.Answered();
    }
}

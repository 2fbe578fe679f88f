/*
 * Turns the events of played curse cards into harm for the player's side. Init calls
 * ListenForCurses, and from then on a handler runs when its event is sent. The handlers keep no
 * state here: they read the strength of the curse from the event and pass the work on to towers,
 * waves, buffs or the hand.
 */
namespace Game;

// Orders of the other side. The player gets rid of such a card by paying its price.
public sealed partial class ActiveItemManager
{
    private void ListenForCurses()
    {
        EventManager.addEvent<float>(EventName.Game_Active_TowerDemotionDebuffCard_Used,
            static count => TowerManager.Instance.DemoteRandomTowers(Whole(count)), m_eventList);
        EventManager.addEvent<float>(EventName.Game_Active_DestroyTowerDebuffCard_Used,
            static count => TowerManager.Instance.DestroyNearestTowersToHero(Whole(count)), m_eventList);
        EventManager.addEvent<float>(EventName.Game_Active_MonsterSpeedDebuffCard_Used, UseMonsterSpeedDebuffCard, m_eventList);
        EventManager.addEvent<float, float>(EventName.Game_Active_ThornsDebuffCard_Used, ThornsDebuffCard, m_eventList);
        EventManager.addEvent(EventName.Game_Active_ResurrectionEliteDebuffCard_Used,
            static () => GameStateManager.Instance.ResurrectLastDefeatedLeaderWave(), m_eventList);
        EventManager.addEvent(EventName.Game_Active_CopyCurseDebuffCard_Used, CopyCurseDebuffCard, m_eventList);
    }

    /// <summary>
    /// Card values are floats, but towers are counted whole. Halves go to the even neighbour, so
    /// 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    private static int Whole(float count) => (int)MathF.Round(count);

    private static void UseMonsterSpeedDebuffCard(float speedModifier)
    {
        // When no buff comes back for the id, no event goes out and the enemies stay as they are.
        if (BuffManager.CsvIdToBuff(MonsterSpeedBuff, [speedModifier]) is { } buff)
        {
            EventManager.sendEvent(EventName.Game_Buff_Add_All_Enemy, buff);
        }
    }

    private static void ThornsDebuffCard(float interval, float damagePercent)
    {
        if (GameManager.Instance.GetPassiveBuffController() is { } controller)
        {
            controller.AddBuff(new ThornsDebuffCardBuff(interval, damagePercent));
            return;
        }
        ZyLog.LogError(LogModule.Battle, "Passive BuffController not found for ThornsDebuffCard");
    }

    /// <summary>
    /// The copy is only announced here, by the id of its buff; when no curse can be copied, the
    /// card ends without effect.
    /// </summary>
    private static void CopyCurseDebuffCard()
    {
        if (BuffCardManager.Instance.TryGetRandomCopyableDebuffCardBuffId(out var buff))
        {
            EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, buff);
        }
    }
}

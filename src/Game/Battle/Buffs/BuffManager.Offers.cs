/*
 * Draws what the player is offered from the pools that CreateBuffPool fills. Until two picks are
 * made, GetRandomBuffs draws evenly among the towers that can take effect; afterwards it draws by
 * weight from m_buffPool. Each draw works on a list of its own, so the pools keep their buffs, and
 * offering one doesn't count as a pick. The offered objects are those of the pool, which is how
 * OnSelectBuff finds them again by runtime id.
 */
namespace Game;

// What the player may choose from.
public sealed partial class BuffManager
{
    /// <summary>The first picks of a battle are towers.</summary>
    private const int InitialAddTowerBuffSelectCount = 2;

    /// <summary>
    /// Also the least that a pool must hold before DrawEvenly may draw from it.
    /// </summary>
    private const int OfferSize = 3;

    /// <summary>
    /// OnSelectBuff raises the count, but ActivateEffectBuff doesn't, so what comes from an elite's
    /// basket leaves the opening picks as they are.
    /// </summary>
    public bool IsInitialAddTowerBuffSelect() => m_selectedBuffCount < InitialAddTowerBuffSelectCount;

    /// <summary>Three different buffs by weight; towers at the battle's beginning. Empty when there are too few.</summary>
    /// <param name="seen">What the player wants others for: these come back only when nothing else is left.</param>
    public List<BuffBase> GetRandomBuffs(params ReadOnlySpan<BuffBase> seen)
    {
        if (IsInitialAddTowerBuffSelect())
        {
            // Returns before the event below is sent, so its listeners can't replace the opening
            // towers.
            return GetRandomInitialAddTowerBuffs(seen);
        }
        // Counts entries, whether they can take effect or not; DrawByWeight counts again, with
        // only different and effective ones.
        if (m_buffPool.Count < OfferSize)
        {
            ZyLog.LogError(LogModule.Battle, m_buffPool.Count == 0
                ? "Buff pool is empty or not initialized."
                : "Not enough buffs in the pool to select 3 unique buffs.");
            return [];
        }
        foreach (var buff in m_buffPool)
        {
            ZyLog.Log(LogModule.Tmp, $"添加buff {buff.CsvID} 权重{buff.GetWeight()} 类型 {buff.TargetType} 塔类型{buff.GetTowerType()} ", "red");
        }
        if (DrawByWeight(m_buffPool, seen) is not { } offer)
        {
            return [];
        }
        // Some buffs put others in the place of what was drawn.
        EventManager.sendEvent(EventName.Game_OnGetRandomBuffs_Modifier, offer);
        ZyLog.Log(LogModule.Tmp, $"<color=cyan>随机出的buff数量：{offer.Count}</color>");
        foreach (var buff in offer)
        {
            ZyLog.Log(LogModule.Tmp, $"<color=cyan>  - BUFF: {buff.CsvID}, {buff.IsApply()}, {buff.GetTowerType()}</color>");
        }
        return offer;
    }

    /// <summary>Towers only, also those that were picked as often as they may be.</summary>
    public List<BuffBase> GetRandomTowerBuffs()
    {
        if (m_addTowerBuffPool.Count == 0)
        {
            ZyLog.LogError(LogModule.Battle, "Add tower buff pool is empty or not initialized.");
            return [];
        }
        if (m_addTowerBuffPool.Count < OfferSize)
        {
            ZyLog.LogError(LogModule.Battle, "Not enough buffs in the add tower buff pool to select 3 unique buffs.");
            // A copy, so that a caller who changes the list doesn't change the pool.
            return [.. m_addTowerBuffPool];
        }
        return DrawEvenly(m_addTowerBuffPool, []);
    }

    /// <summary>An elite's basket: three towers, then what strengthens the monsters if the player takes them.</summary>
    public List<BuffBase>? GetBossRewardBuffs()
    {
        if (m_enemyBuffPool.Count == 0)
        {
            ZyLog.LogError(LogModule.Battle, "No enemy buff for the boss reward.");
            return null;
        }
        var basket = DrawByWeight(m_addTowerBuffPool, []);
        // Without a basket the ?. skips the argument too, so no price is drawn. The price is added
        // last, as the fourth entry.
        basket?.Add(Chance.Rules.OneOf(m_enemyBuffPool));
        return basket;
    }

    private List<BuffBase> GetRandomInitialAddTowerBuffs(ReadOnlySpan<BuffBase> seen)
    {
        if (m_addTowerBuffPool.Count == 0)
        {
            ZyLog.LogError(LogModule.Battle, "Add tower buff pool is empty or not initialized.");
            return [];
        }
        var towers = m_addTowerBuffPool.FindAll(static buff => buff.IsCanEffective());
        if (towers.Count < OfferSize)
        {
            ZyLog.LogError(LogModule.Battle, "Not enough effective add tower buffs in the pool to select 3 unique buffs.");
            // May hold fewer than three towers, or none. FindAll has made a new list, so the pool
            // isn't handed out.
            return towers;
        }
        return DrawEvenly(towers, seen);
    }

    /// <summary>
    /// Needs at least three buffs in the source, or the choices run out before the offer is full;
    /// both callers check that first.
    /// </summary>
    private static List<BuffBase> DrawEvenly(List<BuffBase> from, ReadOnlySpan<BuffBase> seen)
    {
        List<BuffBase> left = [.. from];
        List<BuffBase> offer = [];
        while (offer.Count < OfferSize)
        {
            var choices = Unseen(left, seen);
            var choice = choices[Chance.Rules.Below(choices.Count)];
            offer.Add(choice);
            left.Remove(choice);
        }
        return offer;
    }

    /// <summary>
    /// Gives back the list itself when all in it were seen, so callers only read the result. With
    /// A, B, C, D left and A, B, C seen, D is drawn first; then only seen ones are left and fill
    /// the other two places.
    /// </summary>
    private static List<BuffBase> Unseen(List<BuffBase> left, ReadOnlySpan<BuffBase> seen)
    {
        List<BuffBase> unseen = [];
        foreach (var buff in left)
        {
            if (!seen.Contains(buff))
            {
                unseen.Add(buff);
            }
        }
        return unseen.Count > 0 ? unseen : left;
    }

    // Null when fewer than three can be offered. A buff that stands in the pool twice counts once.
    private List<BuffBase>? DrawByWeight(List<BuffBase> from, ReadOnlySpan<BuffBase> seen)
    {
        // Distinct is needed because Remove below takes out one entry only: a buff that stood here
        // twice could be drawn twice.
        List<BuffBase> left = [.. from.Where(static buff => buff.IsCanEffective()).Distinct()];
        if (left.Count < OfferSize)
        {
            LogTooFew();
            return null;
        }
        // Only logs; the draw goes on.
        if (left.Sum(static buff => buff.GetWeight()) <= 2)
        {
            ZyLog.LogError(LogModule.Battle, "the weight count error");
        }
        List<BuffBase> offer = [];
        for (var draw = 0; draw < OfferSize; draw++)
        {
            // Weight is looked at before what was seen, so a buff of weight 0 isn't drawn even
            // when all others were seen. The total is taken anew for each draw, because the last
            // choice has left the list.
            var choices = Unseen(left.FindAll(static buff => buff.GetWeight() > 0), seen);
            var total = choices.Sum(static buff => buff.GetWeight());
            var rest = total > 0 ? Chance.Rules.Below(total) : 0;
            // Walks the choices and takes off each weight until the rest falls below 0. With
            // weights 5, 3, 2 and a rest of 6, the first leaves 1 and the second -2, so the second
            // is chosen. Rests 0 to 4 choose the first, 5 to 7 the second, 8 and 9 the third.
            if (choices.Find(buff => (rest -= buff.GetWeight()) < 0) is { } choice)
            {
                offer.Add(choice);
                left.Remove(choice);
            }
        }
        return offer;
    }

    /// <summary>
    /// Lists m_buffPool also when the draw was from m_addTowerBuffPool, whose offers stand in both.
    /// </summary>
    private void LogTooFew()
    {
        ZyLog.LogError(LogModule.Battle, "The number of effective buffs is less than 3");
        ZyLog.LogError(LogModule.Battle, "***************************************************");
        foreach (var buff in m_buffPool)
        {
            ZyLog.LogFormat(LogModule.Battle, "buff type:{0}   effective:{1}", buff.CsvID, buff.IsCanEffective());
        }
        ZyLog.LogError(LogModule.Battle, "***************************************************");
    }
}

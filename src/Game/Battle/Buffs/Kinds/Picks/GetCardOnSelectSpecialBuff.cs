/*
 * Waits for the event that GetRandomBuffOnSelectSpecialBuff sends with the boosts it took, and
 * brings cards if the list is long enough.
 */
namespace Game;

/// <summary>Taking several boosts unseen brings cards: how many boosts at least, how many cards, and which.</summary>
public sealed class GetCardOnSelectSpecialBuff(string explain, BuffTargetType targetType, float[] floats)
    : ListeningBuff(explain, targetType, floats)
{
    private readonly int _greaterThanOrEqualToNum = (int)ValueAt(floats, 0);
    private readonly int _cardCount = (int)ValueAt(floats, 1);
    private readonly int _cardId = (int)ValueAt(floats, 2);

    protected override void Listen(EventManager.EventHandlerList events) => EventManager.addEvent<List<BuffBase>>(
        EventName.Game_OnSpecialBuffSelectedEnd, OnPlayerSelectedSpecialBuffEnd, events);

    private void OnPlayerSelectedSpecialBuffEnd(List<BuffBase> buffs)
    {
        // The list holds what was really taken: with a least number of 2, two or three boosts
        // bring the cards, and one brings none.
        if (buffs.Count >= _greaterThanOrEqualToNum)
        {
            BringCards(_cardId, _cardCount);
        }
    }
}

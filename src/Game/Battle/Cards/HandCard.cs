namespace Game;

/// <summary>
/// A stack of like cards in the hand. Curse cards carry the number under which <see cref="BuffCardManager"/> knows them, all others 0;
/// the oldest one is played first.
/// </summary>
public abstract class HandCard(HandCardGroup group, int cardID)
{
    private readonly List<int> m_cardIDs = [cardID];

    public HandCardGroup Group { get; } = group;

    public int Count => m_cardIDs.Count;

    /// <summary>One for each card, the oldest first.</summary>
    public IReadOnlyList<int> CardIDs => m_cardIDs;

    /// <summary>Counts the stacks of a battle as they come.</summary>
    internal int Arrival { get; set; }

    internal void Add(int cardID) => m_cardIDs.Add(cardID);

    internal int TakeOldest()
    {
        var oldest = m_cardIDs[0];
        m_cardIDs.RemoveAt(0);
        return oldest;
    }

    /// <summary>0 stands for the oldest one.</summary>
    internal bool Take(int cardID)
    {
        if (cardID != 0)
        {
            return m_cardIDs.Remove(cardID);
        }
        TakeOldest();
        return true;
    }

    internal void TakeNewest() => m_cardIDs.RemoveAt(m_cardIDs.Count - 1);
}

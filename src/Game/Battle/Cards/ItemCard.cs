namespace Game;

/// <summary>Cards that help at once instead of being built; curses among them do harm.</summary>
public sealed class ItemCard(ActiveItemID item, float[] values, int duration, HandCardGroup group, int cardID) : HandCard(group, cardID)
{
    public ActiveItemID Item { get; } = item;

    /// <summary>What the description speaks of, and what the card does when it is played.</summary>
    public float[] Values { get; } = values;

    /// <summary>Such a card leaves the hand by itself, and never lies in a stack.</summary>
    public bool HasDuration { get; } = duration > 0;

    public float Remaining { get; private set; } = duration;

    /// <summary>The part of its time that is left, from 0 to 1.</summary>
    public float RemainingPart => HasDuration ? Math.Clamp(Remaining / duration, 0, 1) : 0;

    public bool IsExpired => HasDuration && Remaining <= 0;

    /// <summary>The description decides how many values there are; one that it does not speak of counts as 0.</summary>
    public float Value(int index) => index < Values.Length ? Values[index] : 0;

    internal void Age(float seconds) => Remaining -= seconds;
}

namespace Game;

/// <summary>An item's extra effect and its value.</summary>
public record struct BuffExtra(int buffID, int value, bool isModifier)
{
    /// <summary>Without a value yet.</summary>
    /// <param name="baseValue">1 for a modifier.</param>
    public BuffExtra(int id, int baseValue)
        : this(id, 0, baseValue == 1)
    {
    }
}

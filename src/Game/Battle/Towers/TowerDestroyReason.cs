namespace Game;

/// <summary>How a tower leaves the board. Only a removed one comes back as a card.</summary>
public enum TowerDestroyReason
{
    Clear = 0,
    Remove = 1,
    ActiveItemClear = 2,
    ActiveItemRemove = 3,
}

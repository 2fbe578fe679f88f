namespace Game;

/// <summary>What the waiting screen says.</summary>
public enum WaitForType
{
    Reconnect = 0,
    Loading = 1,
    PayRespone = 2,
}

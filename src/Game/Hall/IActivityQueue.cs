namespace Game;

/// <summary>An activity that may show a window of its own accord when the player comes into the hall.</summary>
public interface IActivityQueue
{
    bool ShouldShowActivityPop(ActivityQueueScene scene);

    /// <summary>Higher ones come first; 0 or less does not show in this scene.</summary>
    int GetActivityPopOrder(ActivityQueueScene scene);

    /// <param name="onClosed">To be called once, however the window is closed: the others wait for it.</param>
    void ShowActivityPop(Action onClosed);
}

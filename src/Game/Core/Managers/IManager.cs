namespace Game;

/// <summary>What the battle does with each of its managers.</summary>
public interface IManager
{
    /// <param name="progress">Told what is done and the total.</param>
    /// <param name="onCompleted">Called exactly once.</param>
    void Reload(Action<float, float>? progress = null, Action? onCompleted = null);

    void Destroy();
}

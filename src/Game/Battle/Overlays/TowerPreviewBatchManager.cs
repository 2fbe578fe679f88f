namespace Game;

/// <summary>Small pictures of towers over those that make them.</summary>
public sealed class TowerPreviewBatchManager : Manager<TowerPreviewBatchManager>
{
    public int Acquire(SceneObject? anchor, TowerType type) => -1;

    public void SetTowerType(int slot, TowerType type)
    {
    }

    public static void ReleaseIfExists(int slot)
    {
    }

    public static void DestroyIfExists()
    {
    }
}

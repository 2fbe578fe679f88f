using System.Numerics;

namespace Game;

/// <summary>How many balls wait in a tower.</summary>
public sealed class TowerSnookerBulletCountBatchManager : Manager<TowerSnookerBulletCountBatchManager>
{
    public int Acquire(SceneObject? anchor, Vector2 localOffset, int count, float scale) => -1;

    public void SetAnimation(int slot, float popScale, float popInDuration, float popOutDuration)
    {
    }

    public void SetCount(int slot, int count, bool playAnimation)
    {
    }

    public static void ReleaseIfExists(int slot)
    {
    }

    public static void DestroyIfExists()
    {
    }
}

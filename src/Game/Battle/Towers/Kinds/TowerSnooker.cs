/*
 * Stores marbles as a number and makes real bullets only for the one in the spoon and those being
 * sent. ProductedItem raises currentBulletCount, OnAttackLogic spends it, and ShowCount passes
 * each change on to the shared counter display. The marble in bulletCache is part of the count.
 */
using System.Numerics;

namespace Game;

/// <summary>Saves up marbles, then sends one to each enemy. The last one always lies in its spoon.</summary>
public sealed class TowerSnooker : ProducingTower
{
    private const int Marble = 29;

    private static readonly Vector2 m_countOffset = new(0, 1.113f);

    private BulletSnooker? bulletCache;
    private int currentBulletCount;
    private int bulletCountSlot = -1;

    protected override float StartCD => 8;

    protected override bool BeginsReady => true;

    protected override void TowerInit()
    {
        base.TowerInit();
        EventManager.addEvent(EventName.TowerSnooker_UpLevelComlete, Rescale, m_eventList);
        ShowCount(playAnimation: false);
    }

    protected override void ProductedItem()
    {
        // Only the first such buff counts; a number of zero or less makes nothing.
        var count = GetBuffController().With<ISnookerProduce>() is [var first, ..] ? first.GetNookerProduceCount() : 1;
        for (; count > 0; count--)
        {
            if (bulletCache == null)
            {
                bulletCache = MakeMarble();
                bulletCache?.PlayWhiteFlash();
            }
            currentBulletCount++;
            ShowCount(playAnimation: true);
        }
    }

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        foreach (var enemy in SelectTargets(Math.Min(m_unit.ProjectileCount, currentBulletCount)))
        {
            // With 3 marbles and 2 enemies, both shots are newly made and the spoon keeps its
            // marble. With 2 and 2, the second enemy gets the one from the spoon, and bulletCache
            // is emptied so that the next production lays a new one.
            var marble = currentBulletCount > 1 ? MakeMarble() : bulletCache;
            marble?.SetTarget(enemy.Object, enemy.Object.WorldPosition);
            currentBulletCount--;
            bulletCache = currentBulletCount > 0 ? bulletCache : null;
            ShowCount(playAnimation: true);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        TowerSnookerBulletCountBatchManager.ReleaseIfExists(bulletCountSlot);
        // Reaches only the marble still in the spoon; those already sent are no longer held here.
        bulletCache?.Reset();
    }

    private BulletSnooker? MakeMarble() =>
        BulletManager.Instance.ProductedBullet(Body.Find("fire")!.WorldPosition, Marble, m_unit) as BulletSnooker;

    private void ShowCount(bool playAnimation)
    {
        var counters = TowerSnookerBulletCountBatchManager.Instance;
        // Whichever call comes first takes the slot, and later ones use it again; -1 means none is
        // taken yet.
        if (bulletCountSlot < 0)
        {
            bulletCountSlot = counters.Acquire(Object, m_countOffset, currentBulletCount);
        }
        counters.SetCount(bulletCountSlot, currentBulletCount, playAnimation);
    }
}

/*
 * Produces tower cards from a shuffled queue and shows the type at its head as a preview in the
 * tower's fire. ProductedItem takes the head, previews the one after it, lets buffs change the
 * list of cards and sends an event for each card left in it. PreviewNextTower refills the queue
 * only when it is empty, so what is shown is what the next production takes.
 */
namespace Game;

/// <summary>Hands out tower cards, each of the player's kinds once in a round, and shows which one comes next.</summary>
public sealed class TowerTaku : ProducingTower
{
    private readonly Queue<TowerType> m_towerQueue = [];
    private readonly List<int> m_cards = [];
    /// <summary>
    /// Slot held in the shared preview manager; below zero means none is held, and PreviewNextTower
    /// then acquires one.
    /// </summary>
    private int m_previewTowerSlot = -1;
    private int dequeueCount;

    protected override float StartCD => 60;

    protected override void TowerInit()
    {
        base.TowerInit();
        EventManager.addEvent<int, float>(EventName.Tower_CurrentCDModifier, (index, seconds) =>
        {
            // The event carries a tower's index, so others' reductions are ignored.
            if (index == m_towerIndex)
            {
                Shorten(seconds);
            }
        }, m_eventList);
        PreviewNextTower();
    }

    protected override void ProductedItem()
    {
        if (!m_towerQueue.TryDequeue(out var type))
        {
            return;
        }
        // Raised before the buffs run, so they see 1 for the first card.
        dequeueCount++;
        PreviewNextTower();
        ShowGift();
        m_cards.Clear();
        m_cards.Add(TowerManager.GetTowerID(type, 1));
        foreach (var buff in GetBuffController().With<IProductionResultModifier>())
        {
            buff.GetProduction(m_cards, dequeueCount);
        }
        foreach (var card in m_cards)
        {
            EventManager.sendEvent(EventName.Buff_AddTower, card);
        }
    }

    protected override void OnTowerUpLevel(int oldLv, int newLv, CsvTower newConfig)
    {
        // It lies in the globe, which has become another one.
        ReleasePreview();
        // The new body is already bound by now, so the slot is acquired in its fire. The queue is
        // untouched and the same type is shown again.
        PreviewNextTower();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        ReleasePreview();
    }

    private void PreviewNextTower()
    {
        if (m_towerQueue.Count == 0)
        {
            RandomTowerQueue();
        }
        if (!m_towerQueue.TryPeek(out var next))
        {
            return;
        }
        var previews = TowerPreviewBatchManager.Instance;
        if (m_previewTowerSlot < 0)
        {
            m_previewTowerSlot = previews.Acquire(Body.Find("fire"), next);
        }
        else
        {
            previews.SetTowerType(m_previewTowerSlot, next);
        }
    }

    private void ReleasePreview()
    {
        TowerPreviewBatchManager.ReleaseIfExists(m_previewTowerSlot);
        m_previewTowerSlot = -1;
    }

    private void RandomTowerQueue()
    {
        var types = GameData.Instance.GetUseTowers();
        for (var i = 0; i < types.Length; i++)
        {
            // Picks from the entries not yet placed, i itself included: with three types, first
            // among 0 to 2, then 1 to 2, then 2 alone. Entry i is final after the swap and can be
            // queued at once.
            var other = i + Chance.Rules.Below(types.Length - i);
            (types[i], types[other]) = (types[other], types[i]);
            m_towerQueue.Enqueue(types[i]);
        }
    }
}

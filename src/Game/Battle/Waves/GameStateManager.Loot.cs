using System.Numerics;
using MessageStruct;

namespace Game;

// What the server has granted for this battle: loot that the monsters of a wave carry, and chests that come with a wave.
public sealed partial class GameStateManager
{
    // By the number of the wave.
    private readonly Dictionary<int, List<int>> m_waveLootItemIds = [];
    private readonly Dictionary<int, WaveLootState> m_activeWaveLootStates = [];
    private readonly Dictionary<int, List<TreasureReward>> m_waveTreasureRewards = [];
    private readonly List<int> m_openedTreasureIds = [];

    public void MarkTreasureOpened(int treasureId)
    {
        if (treasureId > 0 && !m_openedTreasureIds.Contains(treasureId))
        {
            m_openedTreasureIds.Add(treasureId);
        }
    }

    /// <summary>In the order in which they were opened.</summary>
    public int[] GetOpenedTreasureIds() => [.. m_openedTreasureIds];

    private void SetLoot(Step[]? steps)
    {
        m_waveLootItemIds.Clear();
        m_activeWaveLootStates.Clear();
        foreach (var step in steps ?? [])
        {
            foreach (var reward in step.reward ?? [])
            {
                if (reward.tid > 0 && reward.num > 0)
                {
                    ListOf(m_waveLootItemIds, step.id).AddRange(Enumerable.Repeat(reward.tid, (int)Math.Min(reward.num, MostLoot)));
                }
            }
        }
    }

    // More than any wave has monsters: the rest would only cost memory, never drop.
    private const int MostLoot = 10_000;

    private void ExpectLoot(GameLevelWave wave)
    {
        if (!wave.IsEndless() && m_waveLootItemIds.TryGetValue(wave.GetProgressID(), out var items))
        {
            m_activeWaveLootStates[wave.GetProgressID()] = new WaveLootState(items, wave.GetSpawnMonsterCount());
        }
    }

    // Whatever is left is spread evenly over the monsters that are left, so that none of it stays behind.
    private void DropLoot(Vector2 position, EnemySpawnSource source, int progress)
    {
        if (source != EnemySpawnSource.Wave || !m_activeWaveLootStates.TryGetValue(progress, out var loot) || loot.LeftLootCount < 1)
        {
            return;
        }
        var enemies = Math.Max(loot.RemainingEnemyCount, 1);
        var drops = enemies <= loot.LeftLootCount || Chance.Rules.Below(enemies) < loot.LeftLootCount;
        loot.RemainingEnemyCount = Math.Max(loot.RemainingEnemyCount - 1, 0);
        if (!drops)
        {
            return;
        }
        var item = loot.ItemIds[loot.DroppedLootCount++];
        if (loot.LeftLootCount == 0)
        {
            m_activeWaveLootStates.Remove(progress);
        }
        EventManager.sendEvent(EventName.Game_PickupItem_DropLootByItemId, position, item);
    }

    private void SetTreasures(TreasureReward[]? treasures)
    {
        ClearTreasures();
        foreach (var treasure in treasures ?? [])
        {
            if (treasure.wave_id > 0 && treasure.id > 0)
            {
                ListOf(m_waveTreasureRewards, treasure.wave_id).Add(treasure);
            }
        }
    }

    private void BringTreasures(int wave)
    {
        foreach (var treasure in m_waveTreasureRewards.GetValueOrDefault(wave) ?? [])
        {
            EventManager.sendEvent(EventName.Tower_ObstaclesChest_AddByReward, treasure);
        }
    }

    private void ClearTreasures()
    {
        m_waveTreasureRewards.Clear();
        m_openedTreasureIds.Clear();
    }

    private static List<T> ListOf<T>(Dictionary<int, List<T>> lists, int wave) =>
        lists.TryGetValue(wave, out var list) ? list : lists[wave] = [];
}

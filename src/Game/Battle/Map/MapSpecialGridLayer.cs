/*
 * Keeps two lists of cells, the free building places and the marked ones, and makes a marker
 * object as a child for each mark. Finished map data empties the marks and scans the map for free
 * places, while a path update only scans again, so marks outlast the towers on them. Random and
 * forced marking both end in Mark, which moves a cell from one list to the other.
 */
using System.Numerics;

namespace Game;

/// <summary>The lucky cells of the running battle: places to build that some buffs have marked.</summary>
public sealed class MapSpecialGridLayer : Component
{
    private const string MarkerName = "LuckyCell";

    private readonly EventManager.EventHandlerList m_eventList = [];

    /// <summary>Where one can build now and no mark is yet.</summary>
    private readonly List<(int X, int Y)> walkableTiles = [];

    private readonly List<(int X, int Y)> specialTiles = [];

    /// <summary>Marks as many free places, wherever luck has it.</summary>
    public void GenerateRandomSpecialTiles(int count)
    {
        if (walkableTiles.Count == 0)
        {
            ZyLog.LogWarning(LogModule.Sys, "No walkable tiles found to generate special tiles.");
            return;
        }
        if (count > walkableTiles.Count)
        {
            ZyLog.LogWarning(LogModule.Sys, "Requested special tile count is greater than the number of walkable tiles. Clamping to walkable tile count.");
            // Each mark takes a cell out of the list, so with 3 free cells and a count of 5 the
            // fourth draw would find the list empty.
            count = walkableTiles.Count;
        }
        ZyLog.Log(LogModule.Tmp, $"<color=orange>生成{count}个特殊地块</color>");
        for (; count > 0; count--)
        {
            Mark(Chance.Rules.OneOf(walkableTiles));
        }
    }

    /// <summary>Marks these cells, whatever stands there.</summary>
    public void ForceGenerateSpecialTile((int X, int Y)[] cells)
    {
        foreach (var cell in cells)
        {
            // Mark adds to this list during the loop, so a cell given twice is marked once.
            if (!specialTiles.Contains(cell))
            {
                Mark(cell);
            }
        }
    }

    /// <summary>
    /// Compares each given cell with the marks; a cell given twice counts twice.
    /// </summary>
    public int GetTowerSpecialTileCount((int X, int Y)[] cells)
    {
        var count = 0;
        foreach (var cell in cells)
        {
            count += specialTiles.Contains(cell) ? 1 : 0;
        }
        return count;
    }

    /// <summary>The battle is over.</summary>
    public void Destroy()
    {
        // The loop ends only if a destroyed child leaves Children at once.
        while (Object.Children.Count > 0)
        {
            Object.Children[^1].Destroy();
        }
        specialTiles.Clear();
        walkableTiles.Clear();
    }

    protected override void Created()
    {
        EventManager.addEvent(EventName.Map_DataUpdate_Complete, InitSpecialTileData, m_eventList);
        EventManager.addEvent<int, Vector2, int>(EventName.Game_Enemy_Update_Path, OnEnemyUpdatePath, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void InitSpecialTileData()
    {
        specialTiles.Clear();
        RefreshWalkableTitlesArea();
    }

    /// <summary>
    /// The arguments do not matter: the whole map is scanned again.
    /// </summary>
    private void OnEnemyUpdatePath(int towerID, Vector2 point, int towerIndex) => RefreshWalkableTitlesArea();

    private void RefreshWalkableTitlesArea()
    {
        var map = TileMapHelper.Instance;
        walkableTiles.Clear();
        for (var x = 0; x < map.Width; x++)
        {
            for (var y = 0; y < map.Height; y++)
            {
                // A marked cell stays out even when it can be built on again, so the random draw
                // cannot mark it twice.
                if (map.GetTileGridStruct((x, y)).IsBuild() && !specialTiles.Contains((x, y)))
                {
                    walkableTiles.Add((x, y));
                }
            }
        }
    }

    private void Mark((int X, int Y) cell)
    {
        specialTiles.Add(cell);
        // Does nothing for a forced cell that was not free.
        walkableTiles.Remove(cell);
        GererateSpecialGridObj(cell);
    }

    private void GererateSpecialGridObj((int X, int Y) cell)
    {
        // Without the template no marker appears, but the cell still counts as marked.
        if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, MarkerName)?.Make(Object, active: true) is { } marker)
        {
            marker.WorldPosition = TileMapHelper.Instance.GridIndexToWorldCenter(cell);
        }
    }
}

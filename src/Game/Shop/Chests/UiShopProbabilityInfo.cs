/*
 * Lets the player page through the levels of a chest and see, rarity by rarity, the chance of a
 * drop and the items behind it. DisplayPoolInfo is the way in: it empties the pools, looks up the
 * chest and the level, stores both numbers and has ShowGroups rebuild the list from pooled titles,
 * containers and cells. The arrow buttons call it again with the stored chest and a neighbouring
 * level, so they build on its last success. Init has to run first, because it creates the pools
 * that the other methods draw from.
 */
using System.Globalization;

namespace Game;

/// <summary>What a chest can hold at each of its levels, and how likely each rarity is.</summary>
public sealed class UiShopProbabilityInfo : UiBase
{
    [Authored] private SceneObject levelInfoTrans;
    [Authored] private Label titleTmp;
    [Authored] private Label levelTmp;
    [Authored] private SceneObject leftBtn;
    [Authored] private SceneObject rightBtn;
    [Authored] private SceneObject closebtn;
    [Authored] private SceneObject mask;
    [Authored] private SceneObject rewardPoolContent;
    [Authored] private ScrollView m_rewardScrollRect;
    [Authored] private SceneObject rarityTitleTemplate;

    /// <summary>Holds the cells of one rarity.</summary>
    [Authored] private SceneObject itemContentTemplate;
    [Authored] private SceneObject towerContentTemplate;
    [Authored] private SceneObject comProbabilityItem;
    [Authored] private SceneObject comProbabilityTower;

    private ObjectPool<Box> m_titles;
    private ContentPool m_items;
    private ContentPool m_towers;
    private Routine? m_scrollReset;
    private int m_treasureId;
    private int m_currentLevel;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closebtn, mask);
        // The fields are read at the click, so one registration serves whatever chest and level is
        // shown by then. The neighbour may be out of range, which WrapLevel puts right.
        ButtonEvent.Get(leftBtn).OnClick(() => DisplayPoolInfo(m_treasureId, m_currentLevel - 1));
        ButtonEvent.Get(rightBtn).OnClick(() => DisplayPoolInfo(m_treasureId, m_currentLevel + 1));
        m_titles = new ObjectPool<Box>(rarityTitleTemplate, rewardPoolContent, 0);
        // Titles and containers share one parent, so each new one has to go below those already
        // there; otherwise a title would not stand above its own cells.
        m_titles.SetObjectPoolItemOrder(ObjectPoolItemOrder.BOTTOM);
        m_items = new ContentPool(itemContentTemplate, comProbabilityItem, rewardPoolContent);
        m_towers = new ContentPool(towerContentTemplate, comProbabilityTower, rewardPoolContent);
    }

    /// <param name="currentLevel">Beyond the last level the first one follows.</param>
    public void DisplayPoolInfo(int treasureChestId, int currentLevel)
    {
        // The list is emptied before the lookups, so a failed one leaves it blank. Chest and level
        // are stored only after both have succeeded, and the arrows then still start from the last
        // level shown.
        ClearRewardPool();
        if (CsvConfigManager.GetConfig<CsvTreasureChest>(treasureChestId) is not { } chest)
        {
            ZyLog.LogError(LogModule.Sys, $"Treasure chest config not found: {treasureChestId}");
            return;
        }
        var level = WrapLevel(currentLevel, GlobalData.Instance.maxTreatureLevel);
        if (CsvConfigManager.GetConfig<CsvExp>(level) is not { } row)
        {
            ZyLog.LogError(LogModule.Sys, $"Treasure chest level config not found: {level}");
            return;
        }
        (m_treasureId, m_currentLevel) = (treasureChestId, level);
        titleTmp.Text = chest.Title_L;
        levelTmp.Text = level.ToString();
        levelInfoTrans.SetActive(true);
        ShowGroups(chest.Type, ChestGroup.Of(chest.Type, row, CsvConfigManager.GetConfig<CsvItem>()));
        // One reset at most is pending: paging quickly stops the earlier one before the next
        // starts.
        m_scrollReset?.Stop();
        m_scrollReset = StartRoutine(ResetScroll());
    }

    protected override void OnHideActionEnd()
    {
        base.OnHideActionEnd();
        ClearRewardPool();
    }

    /// <summary>
    /// With a maximum of 10, level 11 becomes 1 and level 0 becomes 10. This is no modulo: 15
    /// becomes 1 as well.
    /// </summary>
    private static int WrapLevel(int level, int maxLevel) => level > maxLevel ? 1 : level <= 0 ? maxLevel : level;

    /// <summary>
    /// Takes a share from 0 to 1 and keeps four decimals of the percentage: 0.12345678 gives
    /// "12.3457%" and 0.5 gives "50%". The invariant culture keeps the decimal point the same in
    /// all languages.
    /// </summary>
    private static string FormatRate(double rate) => Math.Round(rate * 100, 4).ToString(CultureInfo.InvariantCulture) + "%";

    /// <summary>Towers and heroes of one rarity have groups of their own and stand below one title.</summary>
    private void ShowGroups(int chestType, List<ChestGroup> groups)
    {
        // Summed as a double so that the division below keeps its fraction.
        var total = groups.Sum(static group => (double)group.Weight);
        if (total <= 0)
        {
            ZyLog.LogError(LogModule.Sys, $"Invalid probability weight. Type: {chestType}, Level: {m_currentLevel}");
            // With 1 as the divisor, weights of zero read "0%" instead of dividing zero by zero.
            total = 1;
        }
        var isToy = chestType == CsvTreasureChest.Toys;
        // GroupBy keeps the order in which rarities first appear, so the order of the groups
        // decides the order of the titles.
        foreach (var rarity in groups.GroupBy(static group => group.Rarity))
        {
            var name = isToy ? LocalizedUtil.Instance.GetHeroRarityText(rarity.Key) : LocalizedUtil.Instance.GetRarityText(rarity.Key);
            var title = m_titles.GetObject().Object.GetBelow<Label>()!;
            // The groups of one rarity are added up before the division: weights of 10 and 20 in a
            // total of 120 read "25%".
            title.Text = $"{name}     {FormatRate(rarity.Sum(static group => group.Weight) / total)}";
            title.Colour = ColorTools.GetRarityTextColor(rarity.Key, isToy ? (int)ItemType.Tower : 0);

            var content = isToy ? m_towers : m_items;
            // One container serves the whole rarity, so the cells of all its groups stand together
            // below the title.
            var cells = content.Add();
            foreach (var group in rarity)
            {
                if (group.Items.Count == 0)
                {
                    ZyLog.LogWarning(LogModule.Sys, $"No reward items found for rarity {group.Rarity}.");
                }
                // For the any-gear group the pieces are rolled anew on each call, so paging away
                // and back can show others.
                foreach (var item in ChooseShown(group))
                {
                    // A group that gives its own rarity overrides that of the item; otherwise the
                    // cell shows the item's.
                    content.AddCell(cells).Init(item, group.GivesRarity ? group.Rarity : item.RarityType);
                }
            }
        }
    }

    /// <summary>All gear of the game would be too much: two or three pieces of each kind stand for the rest.</summary>
    private static IEnumerable<CsvItem> ChooseShown(ChestGroup group) => group.Rarity != ChestGroup.AnyGear
        ? group.Items
        : group.Items
            .GroupBy(static item => item.Type)
            .SelectMany(static kind => kind.OrderBy(static _ => Chance.Looks.Roll()).Take(2 + Chance.Looks.Below(2)));

    private void ClearRewardPool()
    {
        foreach (var title in m_titles.GetAllObject())
        {
            m_titles.ReturnObject(title);
        }
        m_items.Clear();
        m_towers.Clear();
    }

    private IEnumerator<Wait> ResetScroll()
    {
        // The new cells get a frame first, and the layout is rebuilt before scrolling, because the
        // top position depends on the height of the content.
        yield return Wait.Frame;
        World.Layout.Rebuild(rewardPoolContent);
        m_rewardScrollRect.ShowTop();
    }

    /// <summary>Copies of a container and of the cells in it.</summary>
    private sealed class ContentPool
    {
        private readonly ObjectPool<Box> m_containers;
        private readonly ObjectPool<UiComProbabilityItem> m_cells;

        public ContentPool(SceneObject container, SceneObject cell, SceneObject parent)
        {
            m_containers = new ObjectPool<Box>(container, parent, 0);
            m_containers.SetObjectPoolItemOrder(ObjectPoolItemOrder.BOTTOM);
            m_cells = new ObjectPool<UiComProbabilityItem>(cell, parent, 0);
        }

        public SceneObject Add() => m_containers.GetObject().Object;

        /// <summary>
        /// A returned cell may last have stood in another container. It therefore gets its parent
        /// on each use, and its place among the siblings only after that, since the place counts
        /// within the parent.
        /// </summary>
        public UiComProbabilityItem AddCell(SceneObject container)
        {
            var cell = m_cells.GetObject();
            cell.Object.SetParent(container);
            cell.Object.MoveToFront();
            return cell;
        }

        public void Clear()
        {
            // Cells go back before containers, so that no container is returned while cells in it
            // still count as used.
            foreach (var cell in m_cells.GetAllObject())
            {
                m_cells.ReturnObject(cell);
            }
            foreach (var container in m_containers.GetAllObject())
            {
                m_containers.ReturnObject(container);
            }
        }
    }
}

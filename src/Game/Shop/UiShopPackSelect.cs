/*
 * Lets the player pick one offer out of a gift pack. SetData rebuilds the list: GetSelectItemId
 * finds the item behind each shop id, a template is copied for it, and RefreshItem paints the
 * copy. A tap hands the shop id and item id to the caller's callback and hides the popup.
 * IsTowerPack decides the title, the container and the template alike, so the three agree.
 */
namespace Game;

/// <summary>The towers or heroes that can be chosen for a gift pack.</summary>
public sealed class UiShopPackSelect : UiBase
{
    private const string ChooseTowerKey = "83d4535b-ec38-4371-989e-ea99c1214c0e";
    private const string ChooseHeroKey = "04ebbed9-4735-4ee6-aee8-54356f2f8566";

    [Authored] private SceneObject m_closeBtn;
    [Authored] private SceneObject m_mask;
    [Authored] private Box m_contentTower;
    [Authored] private Box m_contentHero;
    [Authored] private SceneObject m_selectTowerItem;
    [Authored] private SceneObject m_selectHeroItem;
    [Authored] private ScrollView m_scrollRect;
    [Authored] private Label m_title;

    /// <summary>
    /// The copies made by the last SetData, kept so that the next one can destroy them.
    /// </summary>
    private readonly List<SceneObject> m_items = [];

    public static string GetTitle(CsvShopPack pack) => LocalizedUtil.Instance.StringHelper(IsTowerPack(pack) ? ChooseTowerKey : ChooseHeroKey);

    /// <summary>The thing that an offer of a pack is about; 0 when the tables lack it.</summary>
    public static int GetSelectItemId(int shopId) =>
        RewardCells.ItemsOf(CsvConfigManager.GetConfig<CsvShop>(shopId)?.RewardId ?? 0).FirstOrDefault() switch
        {
            [_, _, _, > 0 and var chosen, ..] => chosen,
            [var first, ..] => first,
            _ => 0,
        };

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
    }

    /// <param name="onSelected">Gets the offer and its item.</param>
    public void SetData(CsvShopPack pack, Action<int, int> onSelected)
    {
        // Destroy comes before Clear, since the list is what SetData uses to find the old copies.
        m_items.ForEach(static choice => choice.Destroy());
        m_items.Clear();
        var isTower = IsTowerPack(pack);
        var content = isTower ? m_contentTower : m_contentHero;
        m_contentTower.Object.SetActive(isTower);
        m_contentHero.Object.SetActive(!isTower);
        // Only one container is active, and the scroll view has to move that one.
        m_scrollRect.Content = content;
        m_title.Text = GetTitle(pack);
        foreach (var shopId in pack.ShopId ?? [])
        {
            // An offer without a known item gets no choice. A positive fourth value in the first
            // reward entry wins over the first value: 5, 1, 0, 9 selects item 9, while 5, 1
            // selects item 5.
            if (CsvConfigManager.GetConfig<CsvItem>(GetSelectItemId(shopId)) is not { } item)
            {
                continue;
            }
            var choice = SceneCopy.Make(isTower ? m_selectTowerItem : m_selectHeroItem, content.Object, active: true);
            RefreshItem(choice, item);
            // The callback runs before the popup hides. Each handler holds the shopId and item of
            // its own pass through the loop.
            ButtonEvent.Get(choice, clickEffect: false).OnClick(() =>
            {
                onSelected(shopId, item.ID);
                Hide();
            });
            m_items.Add(choice);
        }
        // The layout is rebuilt first, so that the jump to the top meets the new length of the
        // list.
        World.Layout.Rebuild(content.Object);
        m_scrollRect.ShowTop();
    }

    /// <summary>
    /// Every type other than 1 is treated as a hero pack.
    /// </summary>
    private static bool IsTowerPack(CsvShopPack pack) => pack.Type == 1;

    private static void RefreshItem(SceneObject choice, CsvItem item)
    {
        var piece = AssetBundleManager.Instance.GetItemTowerFragmentRaritySprite(item.RarityType);
        Show("itembox", AssetBundleManager.Instance.GetItemRaritySprite(RarityUtil.GetFrame(item.RarityType, item.Type)));
        // The item's own type decides here, not the pack's: towers are shown as a model,
        // everything else as an icon.
        if (item.Type == (int)ItemType.Tower)
        {
            Show("towerFragment", piece);
            TowerModels.Show(choice.Find("tower"), item.ID);
        }
        else
        {
            Show("icon", AssetBundleManager.Instance.GetItemSprite(item.ID));
            Show("itemFragment", piece);
        }

        // A part that the copied template lacks is passed over, so one painter serves both
        // templates.
        void Show(string part, Sprite? sprite)
        {
            if (choice.Find(part)?.Get<Image>() is { } image)
            {
                image.Sprite = sprite;
            }
        }
    }
}

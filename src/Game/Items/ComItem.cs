using MessageStruct;

namespace Game;

/// <summary>
/// The cell that shows an item wherever one is to be seen: a face with a picture for things, one with a small model for towers. Its
/// owner calls an Init first, which chooses the face, and then adds what else the cell should say.
/// </summary>
public sealed partial class ComItem : Component, IScrollViewItem<Item>, IScrollViewItem<CaptureStruct>, IScrollViewItem<CustomStatue>
{
    private const string PickedKey = "1d6f332e-300e-4d20-b73a-10513592a59a";

    // ---- the face for things
    [Authored] private Image? m_itemIcon;
    [Authored] private Label? m_itemText;
    [Authored] private SceneObject? m_itemLock;
    [Authored] private SceneObject? m_itemUseFlag;
    [Authored] private Image? m_heroFragmentRarity;
    [Authored] private Image? m_itemRarityType;
    [Authored] private SceneObject? m_itemNum;
    [Authored] private SceneObject? m_itemRoot;

    // ---- the face for towers
    [Authored] private SceneObject? m_towerRoot;
    [Authored] private SceneObject? m_towerIcon;
    [Authored] private SceneObject? m_towerLock;
    [Authored] private Image? m_towerFragmentRarity;
    [Authored] private Image? m_towerRarity;
    [Authored] private SceneObject? m_towerUseFlag;
    [Authored] private Label? m_towerText;
    [Authored] private Label? m_towerNum;

    // ---- beside the faces
    [Authored] private Label? m_itemName;
    [Authored] private SceneObject? m_towerProgress;

    // ---- what the owner writes on the faces
    [Authored] private Label? m_itemTopText;
    [Authored] private Label? m_itemCenterText;
    [Authored] private Label? m_itemBottomText;
    [Authored] private Label? m_towerTopText;
    [Authored] private Label? m_towerCenterText;
    [Authored] private Label? m_towerBottomText;

    /// <summary>The item, or the server's id of the very piece that the cell stands for. Taps report it.</summary>
    private int m_ID;

    /// <summary>0 for the usual one of the item.</summary>
    private int m_rarityType;

    private CsvItem? m_itemConfig;
    private Action<int>? m_clickCallback;
    private bool isInitialized;

    private bool IsTowerFace => m_towerRoot is { ActiveSelf: true };

    private bool IsItemFace => m_itemRoot is { ActiveSelf: true };

    // The id may be that of a piece, which would find some other item or none.
    private CsvItem? Row => m_itemConfig ?? CsvConfigManager.GetConfig<CsvItem>(m_ID);

    public static string GetLevelText(int level) => LocalizedUtil.Instance.StringHelper(CommonTextKeys.ItemLevel, level.ToString());

    /// <summary>How much of something is given. There is one piece of equipment and one statue, and their number is the level.</summary>
    public static string GetGiftText(int itemId, long count) =>
        count > 0 && (ItemKind.EquipmentSlot(itemId) >= 0 || ItemKind.Of(itemId) == ItemType.Statue) ? GetLevelText((int)count) : count.ToString();

    /// <summary>An id without an item empties the cell.</summary>
    public void Init(int itemid)
    {
        m_ID = itemid;
        m_rarityType = 0;
        BindClick();
        SetLocked(false);
        SetUseFlag(false);
        SetNum(null, false, false);
        ClearFragmentRarity();
        m_itemConfig = CsvConfigManager.GetConfig<CsvItem>(itemid);
        if (m_itemConfig == null)
        {
            ShowNothing();
            return;
        }
        SetRootActive(m_itemConfig.Type);
        SetInteractable(true);
        SetIcon(m_itemConfig);
    }

    public void Init(int itemID, int rarityType, int count)
    {
        m_ID = itemID;
        m_rarityType = rarityType;
        ClearFragmentRarity();
        m_itemConfig = CsvConfigManager.GetConfig<CsvItem>(itemID);
        if (m_itemConfig == null)
        {
            ShowNothing();
            return;
        }
        BindClick();
        SetRootActive(m_itemConfig.Type);
        SetLocked(false);
        SetUseFlag(false);
        SetNum(count.ToString(), false, false);
        SetIcon(m_itemConfig, count);
        SetInteractable(true);
        SetRarityType(rarityType, true);
    }

    /// <summary>As something that is given. The number stands in the corner until the owner puts it elsewhere.</summary>
    public void ShowGift(int itemID, int rarityType, int count, bool colorText = true)
    {
        Init(itemID, rarityType, count);
        ShowAsPieces(rarityType, colorText);
        SetNum(GetGiftText(itemID, count), false, false);
    }

    /// <summary>As something received.</summary>
    public void Init(Item item)
    {
        Init(item.tid);
        SetItemDataPlus(item.tid, item.rarity, item.num, item.num);
    }

    /// <summary>As a piece that the player has or may have.</summary>
    /// <param name="text">Its level.</param>
    public void ShowPiece(int itemID, int rarityType, string text)
    {
        Init(itemID);
        SetRarityType(rarityType, true);
        SetText(text);
    }

    public void Init(CaptureStruct captureStruct)
    {
        var item = captureStruct.item;
        InitPiece(item.ItemID, item.msgItemID, item.rarity, captureStruct.callBack);
        SetText(GetLevelText(item.level));
    }

    public void Init(CustomStatue statue)
    {
        var item = statue.item;
        InitPiece(item.tid, item.id, item.rarity, statue.callback);
        // Among many, only those that were improved.
        SetText(item.level > 0 ? GetLevelText(item.level) : "");
        SetUseFlag(statue.craftMode ? statue.craftSelected : item.pos == 1);
        SetUseWord(statue.craftMode ? PickedKey : "");
        SetLocked(statue.craftLocked);
        if (statue.craftMode)
        {
            // Its place is that of the lock, which matters more now.
            ClearRedPoint();
        }
        else
        {
            SetRedPoint(RedPointType.Inventory_Statue_IsNew, [item.id]);
        }
    }

    public void ItemDataRefresh(Item data) => Init(data);

    public void ItemDataRefresh(CaptureStruct data) => Init(data);

    public void ItemDataRefresh(CustomStatue data) => Init(data);

    public void SetVisible(bool isVisible) => Object.SetActive(isVisible);

    public void SetRootActive(int itemType)
    {
        var isTower = itemType == (int)ItemType.Tower;
        m_towerRoot?.SetActive(isTower);
        m_itemRoot?.SetActive(!isTower);
    }

    /// <summary>The picture on the face for things.</summary>
    public Image? Icon => m_itemIcon;

    /// <summary>The frame of the face that is shown.</summary>
    public Image? Frame => IsTowerFace ? m_towerRarity : m_itemRarityType;

    public void SetID(int ID) => m_ID = ID;

    public int GetItemID() => m_ID;

    public CsvItem? GetCsvItem() => m_itemConfig;

    /// <summary>Takes the place of the information about the item, which a tap opens otherwise. It gets the cell's id.</summary>
    public void SetClickCallback(Action<int>? action) => m_clickCallback = action;

    /// <summary>Whether it can be tapped.</summary>
    public void SetInteractable(bool interactable)
    {
        if (Get<Button>() is { } button)
        {
            button.Interactable = interactable;
        }
    }

    /// <summary>What the guide points at.</summary>
    public Box GetGuideTargetRectTransform() => m_itemRoot is { IsActive: true, Box: { } face } ? face : Box!;

    /// <summary>The server's id of the very piece goes to the callback.</summary>
    private void InitPiece(int itemId, int pieceId, int rarity, Action<int>? callback)
    {
        Init(itemId);
        ShowAsPieces(rarity, colorText: true);
        m_ID = pieceId;
        m_clickCallback = callback;
    }

    private void ShowNothing()
    {
        SetIcon(null);
        SetRarityType(null);
        SetText("");
        SetInteractable(false);
    }

    private void BindClick()
    {
        if (!isInitialized)
        {
            isInitialized = true;
            ButtonEvent.Get(Object, clickEffect: false).OnClick(OnClick);
        }
    }

    private void OnClick()
    {
        ZyLog.Log(LogModule.Sys, "点击了comitem");
        m_clickCallback?.Invoke(m_ID);
        // The callback may have given the tap back.
        if (m_clickCallback != null)
        {
            return;
        }
        var itemId = Row?.ID ?? m_ID;
        UiManager.Instance.Show<UiItemInfo>(UiConfig.UiItemInfo, info =>
        {
            if (int.TryParse(GetNumText()?.Text, out var count))
            {
                info.ShowItem(itemId, count, m_rarityType);
            }
            else
            {
                info.ShowItemWithRarity(itemId, m_rarityType);
            }
        });
    }
}

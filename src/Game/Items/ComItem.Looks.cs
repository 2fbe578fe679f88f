/*
 * Draws the picture, frame, piece marks, lock, flag and badge of a cell. The setters for frame,
 * marks, lock and flag ask for the face at the moment of the call, so they act on the one that
 * SetRootActive chose last. SetRarityType turns a rarity into a frame and passes it on to the
 * piece marks, which appear only if SetTowerFragment or SetHeroFragment allowed them before. A
 * tower's picture is a model that ShowTower keeps until another tower is wanted.
 */
namespace Game;

// Its pictures and marks.
public sealed partial class ComItem
{
    private SceneObject? m_towerModel;

    /// <summary>0 without a model.</summary>
    private int m_towerModelItemID;

    /// <summary>
    /// Permissions, not states: true shows nothing until the next rarity is set, while false hides
    /// a mark at once.
    /// </summary>
    private bool isVisibleFragmentTower;
    private bool isVisibleFragmentHero;

    /// <summary>Larger amounts of a currency may have a picture of their own.</summary>
    public static Sprite? GetItemSprite(int itemID, int? count = null) =>
        count is { } number ? AssetBundleManager.Instance.GetItemSprite(itemID, number) : AssetBundleManager.Instance.GetItemSprite(itemID);

    public void SetIcon(int csvItemID) => SetIcon(CsvConfigManager.GetConfig<CsvItem>(csvItemID));

    public void SetIcon(int csvItemID, int count) => SetIcon(CsvConfigManager.GetConfig<CsvItem>(csvItemID), count);

    public void SetIcon(CsvItem? csv, int? count = null)
    {
        // The type of the row decides here, not the face, and a count has no effect on a tower.
        if (csv?.Type == (int)ItemType.Tower)
        {
            ShowTower(csv.ID);
            return;
        }
        if (csv != null)
        {
            var sprite = GetItemSprite(csv.ID, count);
            // Without a picture the cell keeps the one it had, and neither icon is switched.
            if (m_itemIcon == null || sprite == null)
            {
                ZyLog.LogError(LogModule.Sys, csv.ID, Object);
                return;
            }
            m_itemIcon.Sprite = sprite;
        }
        m_itemIcon?.Object.SetActive(csv != null);
        m_towerIcon?.SetActive(false);
    }

    /// <summary>The frame of a rarity with the marks of its pieces; 0 for the item's usual one.</summary>
    /// <param name="colorText">The main text takes the colour too.</param>
    public void SetRarityType(int rarityType, bool colorText)
    {
        // Stored before 0 is replaced by the row's rarity, so that OnClick still hands on 0 for
        // the usual one.
        m_rarityType = rarityType;
        if (rarityType == 0)
        {
            if (Row is not { } row)
            {
                return;
            }
            rarityType = row.RarityType;
        }
        var isTower = IsTowerFace && m_towerRarity != null;
        var frame = isTower ? RarityUtil.GetTowerFrame(rarityType) : RarityUtil.GetFrame(rarityType, Row?.Type ?? 0);
        // The kind that does not apply gets 0, for which FragmentMark gives null, and a null
        // sprite hides a mark. For a tower of rarity 4 the tower mark gets 4 and the hero mark 0.
        SetTowerFragmentRarity(isTower ? rarityType : 0);
        SetHeroFragmentRarity(isTower ? 0 : rarityType);
        if (colorText)
        {
            SetTextColor(frame);
        }
        SetRarityType(AssetBundleManager.Instance.GetItemRaritySprite(frame));
    }

    public void SetRarityType(Sprite? sprite)
    {
        if ((IsTowerFace ? m_towerRarity : m_itemRarityType) is { } frame)
        {
            Show(frame, sprite);
        }
    }

    /// <summary>The same, and towers and heroes are marked as pieces of one.</summary>
    public void ShowAsPieces(int rarityType, bool colorText)
    {
        // Both permissions come before SetRarityType, which reads them to pick the marks. The one
        // for towers can be given to any item, as the setter of that mark tests the face.
        SetTowerFragment(true);
        SetHeroFragment(Row?.Type == (int)ItemKind.Hero);
        SetRarityType(rarityType, colorText);
    }

    /// <summary>Whether a tower may be marked as pieces of one.</summary>
    public void SetTowerFragment(bool isFragment)
    {
        isVisibleFragmentTower = isFragment;
        if (!isFragment)
        {
            m_towerFragmentRarity?.Object.SetActive(false);
        }
    }

    public void SetHeroFragment(bool isFragment)
    {
        isVisibleFragmentHero = isFragment;
        if (!isFragment)
        {
            m_heroFragmentRarity?.Object.SetActive(false);
        }
    }

    public void SetTowerFragmentRarity(int rarityType) => SetTowerFragmentRarity(FragmentMark(rarityType, isVisibleFragmentTower));

    public void SetTowerFragmentRarity(Sprite? sprite)
    {
        if (IsTowerFace && m_towerFragmentRarity != null)
        {
            Show(m_towerFragmentRarity, sprite);
        }
    }

    public void SetHeroFragmentRarity(int rarityType) => SetHeroFragmentRarity(FragmentMark(rarityType, isVisibleFragmentHero));

    public void SetHeroFragmentRarity(Sprite? sprite)
    {
        // The hero mark gives way where the tower face is shown and has a mark of its own.
        if (m_heroFragmentRarity != null && !(IsTowerFace && m_towerFragmentRarity != null))
        {
            Show(m_heroFragmentRarity, sprite);
        }
    }

    public void ClearFragmentRarity()
    {
        SetTowerFragment(false);
        SetHeroFragment(false);
    }

    public void SetLocked(bool isLock)
    {
        if (IsTowerFace)
        {
            m_towerLock?.SetActive(isLock);
        }
        if (IsItemFace)
        {
            m_itemLock?.SetActive(isLock);
        }
    }

    /// <summary>What the flag says.</summary>
    /// <param name="textKey">A text that code shows; empty for that of the template.</param>
    private void SetUseWord(string textKey)
    {
        if (m_itemUseFlag?.GetBelow<LocalizedText>() is { } word)
        {
            // Cells are reused, so an empty key brings the template's text back by its guid
            // instead of leaving the word of the last item. A Label must sit beside the
            // LocalizedText.
            word.Get<Label>()!.Text = textKey.Length > 0
                ? LocalizedUtil.Instance.StringHelper(textKey) : LocalizedUtil.Instance.GetLocalizedTextContent(word.guid);
        }
    }

    public void SetUseFlag(bool isUse)
    {
        if (IsTowerFace)
        {
            m_towerUseFlag?.SetActive(isUse);
        }
        if (IsItemFace)
        {
            m_itemUseFlag?.SetActive(isUse);
        }
    }

    public void SetRedPoint(RedPointType type, object[] param, bool initialActive = false)
    {
        if (Object.GetBelow<UiRedPoint>() is { } badge)
        {
            // Type and parameters go in before the badge is activated, and the recount comes last,
            // when all of them are set.
            badge.SetRedPointType(type);
            badge.SetParams(param);
            // Only what was shown once hears of changes.
            badge.Object.SetActive(true);
            badge.Recount();
        }
    }

    public void ClearRedPoint()
    {
        if (Object.GetBelow<UiRedPoint>() is { } badge)
        {
            // Without this a reused cell would go on showing the badge of the piece it held
            // before.
            badge.ClearParams();
            badge.SetRedPointType(RedPointType.Root);
            badge.Object.SetActive(false);
        }
    }

    private static Sprite? FragmentMark(int rarityType, bool isAllowed) =>
        isAllowed && rarityType != 0 ? AssetBundleManager.Instance.GetItemTowerFragmentRaritySprite(rarityType) : null;

    private static void Show(Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Object.SetActive(sprite != null);
    }

    private void ShowTower(int itemID)
    {
        if (m_towerIcon == null)
        {
            ZyLog.LogError(LogModule.Sys, $"error towericon is null path :{Object.Path}", Object);
            return;
        }
        if (m_towerModel == null || m_towerModelItemID != itemID)
        {
            // The new template is loaded before the old model goes. If 6050 cannot be loaded while
            // 6040 stands there, the model and m_towerModelItemID both stay at 6040.
            if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Common, $"UiTowerItem_{itemID}") is not { } template)
            {
                ZyLog.LogError(LogModule.Sys, "loading tower item error", Object);
                return;
            }
            m_towerModel?.Destroy();
            m_towerModel = template.Make(m_towerIcon);
            m_towerModelItemID = itemID;
        }
        m_towerModel.SetActive(true);
        m_towerModel.Get<ComItemTower>()?.SetVisible(0);
        m_itemIcon?.Object.SetActive(false);
        m_towerIcon.SetActive(true);
    }
}

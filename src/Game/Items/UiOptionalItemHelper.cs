using MessageStruct;

namespace Game;

/// <summary>What the popups about one item share: what it is, how many the player has, and whether it can be used.</summary>
public static class UiOptionalItemHelper
{
    private const string OwnedCountKey = "2709bad0-e1a5-4867-a995-23c285a9feef";

    public static bool IsUsableItem(CsvItem? item) => item?.Usable is { Length: > 0 };

    public static bool IsUsableItem(int itemId) => IsUsableItem(CsvConfigManager.GetConfig<CsvItem>(itemId));

    public static int GetItemCount(int itemId) => UserManager.Current?.GetItemCount(itemId) ?? 0;

    public static void AddItemToUserData(Item item)
    {
        if (item.tid != 0 && item.num != 0 && UserManager.Current is { } user)
        {
            var items = user.ItemList ?? [];
            ListAddItem(items, item.tid, item.num, addIfMissing: true);
            user.SetItemList(items);
        }
    }

    /// <summary>Adds to the number of an item; one that is used up leaves the list.</summary>
    /// <param name="count">Less than nothing takes away.</param>
    public static void ListAddItem(List<Item>? items, int itemId, int count, bool addIfMissing)
    {
        if (items == null)
        {
            return;
        }
        var index = items.FindIndex(item => item.tid == itemId);
        if (index < 0)
        {
            if (count > 0 && addIfMissing)
            {
                items.Add(new Item { tid = itemId, num = count });
            }
            return;
        }
        var changed = items[index] with { num = items[index].num + count };
        if (changed.num > 0)
        {
            items[index] = changed;
        }
        else
        {
            items.RemoveAt(index);
        }
    }

    /// <summary>The rarity whose colour the item's name takes.</summary>
    /// <param name="rarityType">0 for the item's usual one.</param>
    public static int GetDisplayRarity(CsvItem info, int rarityType) =>
        RarityUtil.GetFrame(rarityType >= 1 ? rarityType : info.RarityType, info.Type);

    public static string GetItemDescription(CsvItem? info) => info switch
    {
        null => "",
        { ExplainParam: { Length: > 0 } values } => FastFormatter.FastFormat(info.Explain_L, values),
        _ => info.Explain_L,
    };

    /// <summary>Shows the item in a cell that opens nothing when it is tapped.</summary>
    public static void RefreshComItem(ComItem? comItem, CsvItem? info, int rarityType)
    {
        if (comItem == null || info == null)
        {
            return;
        }
        comItem.SetClickCallback(static _ => { });
        comItem.Init(info.ID);
        comItem.ShowAsPieces(rarityType > 0 ? rarityType : info.RarityType, colorText: true);
        comItem.SetLocked(false);
        comItem.SetText("");
        comItem.SetNum(null, false, false);
    }

    /// <summary>Fills what a screen has of these. An unknown item changes nothing.</summary>
    public static void ShowSimpleItemInfo(int itemId, Label? itemName, Label? itemDesc, ComItem? comItem, int rarityType)
    {
        if (CsvConfigManager.GetConfig<CsvItem>(itemId) is not { } info)
        {
            return;
        }
        if (itemName != null)
        {
            itemName.Text = info.Name_L;
            itemName.Colour = ColorTools.GetRarityTextColor(GetDisplayRarity(info, rarityType));
        }
        if (itemDesc != null)
        {
            itemDesc.Text = GetItemDescription(info);
        }
        RefreshComItem(comItem, info, rarityType);
    }

    public static void ShowItemInfo(int itemId, int count, int rarityType, Label? typeText, Label? nameText, Label? descriptionText,
        Label? countText, ComItem? comItem)
    {
        if (CsvConfigManager.GetConfig<CsvItem>(itemId) is not { } info)
        {
            return;
        }
        if (typeText != null)
        {
            typeText.Text = LocalizedUtil.Instance.GetItemTypeText(info.Type);
        }
        if (countText != null)
        {
            countText.Text = LocalizedUtil.Instance.StringHelper(OwnedCountKey, count.ToString());
        }
        ShowSimpleItemInfo(itemId, nameText, descriptionText, comItem, rarityType);
    }

    /// <summary>Finds in a copy of a template what corresponds to some of the template's objects.</summary>
    public static SceneObject?[]? ResolveClonedObjects(SceneObject? templateRoot, SceneObject? clonedRoot, SceneObject?[]? templateObjects) =>
        templateRoot == null || clonedRoot == null || templateObjects == null
            ? null
            : Array.ConvertAll(templateObjects, target => ResolveClonedTransform(templateRoot, clonedRoot, target));

    public static SceneObject? ResolveClonedTransform(SceneObject? templateRoot, SceneObject? clonedRoot, SceneObject? templateTarget)
    {
        if (templateRoot == null || clonedRoot == null || templateTarget == null)
        {
            return null;
        }
        if (templateTarget == templateRoot)
        {
            return clonedRoot;
        }
        var parent = ResolveClonedTransform(templateRoot, clonedRoot, templateTarget.Parent);
        return parent?.Children.ElementAtOrDefault(templateTarget.SiblingIndex);
    }
}

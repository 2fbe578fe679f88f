/*
 * Cleans the item lists of a server push and decides which reward screen shows them, if one does.
 * Apply filters both lists first and then combines them, so a screen gets entries whose CsvItem
 * exists and whose stackable amounts are summed. Filtering and combining change the push's own
 * lists, while choosing what to display builds new ones, so entries hidden from the player stay in
 * the push for the steps after the screen.
 */
using MessageStruct;

namespace Game;

// What of the received items is shown.
public sealed partial class ServerPush
{
    /// <summary>Adds up entries of the same currency or usable item, in place. Pieces that are owned one by one stay apart.</summary>
    public static void CombineItem(List<Item>? items)
    {
        if (items == null)
        {
            return;
        }
        // The result is built aside because a list must not change while foreach walks it. places
        // maps a tid to its index in combined, so a sum stands where its tid first came: (7, 2),
        // (9, 1), (7, 3) becomes (7, 5), (9, 1) if both may be added up.
        List<Item> combined = new(items.Count);
        Dictionary<int, int> places = [];
        foreach (var item in items)
        {
            if (CsvConfigManager.GetConfig<CsvItem>(item.tid) is not { } row)
            {
                ZyLog.LogWarning(LogModule.Net, $"[ServerPush] Skip CombineItem item because CsvItem is missing. tid={item.tid}");
            }
            else if (ItemKind.Of(item.tid) > ItemType.Currency && row.Usable is not { Length: > 0 })
            {
                combined.Add(item);
            }
            else if (places.TryGetValue(item.tid, out var place))
            {
                combined[place] = combined[place] with { num = combined[place].num + item.num };
            }
            else
            {
                places.Add(item.tid, combined.Count);
                combined.Add(item);
            }
        }
        items.Clear();
        items.AddRange(combined);
    }

    private static void FilterInvalidCsvItems(List<Item>? items, string fieldName) => items?.RemoveAll(item =>
    {
        if (CsvConfigManager.GetConfig<CsvItem>(item.tid) != null)
        {
            return false;
        }
        ZyLog.LogWarning(LogModule.Net, $"[ServerPush] Skip {fieldName} item because CsvItem is missing. tid={item.tid}");
        return true;
    });

    /// <summary>The reward takes the place of a growth-pack offer that is open.</summary>
    private static bool TryShowRewardPopupAfterGrowthPack(in S_To_C_2001 push)
    {
        // The result tells whether something now waits for a reward screen. If no screen follows,
        // that wait has to be released here.
        var waits = Effects.ClosePurchasePopForReward();
        var shown = TryShowRewardPopup(push);
        if (waits && !shown)
        {
            Effects.ReleasePurchaseRewardWait();
        }
        return shown;
    }

    private static bool TryShowRewardPopup(in S_To_C_2001 push)
    {
        var items = GetDisplayRewardItems(push.item);
        var extraItems = GetDisplayRewardItems(push.extra_item);
        if (items.Count == 0 && extraItems.Count == 0)
        {
            ZyLog.Log(LogModule.Net, $"[ServerPushReward] Skip reward popup. flag={push.item_flag}, no valid CsvItem rewards.");
            return false;
        }
        // The shop screen needs something to show from both lists. With one empty, the plain
        // screen takes the other, and the sum in counts is just its size: 3 + 0 = 3.
        var isShopReward = items.Count > 0 && extraItems.Count > 0;
        var screen = (isShopReward ? UiConfig.UiGetShopReward : UiConfig.UiGetReward).name;
        var counts = isShopReward
            ? $"itemCount={items.Count}, extraCount={extraItems.Count}"
            : $"itemCount={items.Count + extraItems.Count}";
        ZyLog.Log(LogModule.Net, $"[ServerPushReward] Show {screen}. flag={push.item_flag}, {counts}");
        if (isShopReward)
        {
            Effects.ShowGetShopReward(items, extraItems);
        }
        else
        {
            Effects.ShowGetReward(items.Count > 0 ? items : extraItems);
        }
        return true;
    }

    // A statue comes with its level for a number, and the lowest level is 0.
    private static List<Item> GetDisplayRewardItems(List<Item>? items) =>
        [.. (items ?? []).Where(item => item.num > 0 || (item.num == 0 && ItemKind.Of(item.tid) == ItemType.Statue))];
}

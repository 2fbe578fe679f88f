/*
 * Counts what each inventory badge shows, and sets and clears the marks behind it. The three Check
 * methods take one path: they stop when there is no mark, ClearMark asks the server, and only an
 * accepted reply runs their clear action. That action edits the profile's lists through Change and
 * then refreshes what shows them. MarkUsableCurrencyItemsNew sets marks in the profile's item list
 * without asking the server.
 */
using MessageStruct;

namespace Game;

// The new marks of owned things, and what the badges of the inventory count. The server keeps the marks.
public sealed partial class InventoryManager
{
    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        // The first parameter narrows the count to one thing if it is an int; with anything else
        // there, or nothing, id is null and the whole group is counted.
        int? id = param is [int only, ..] ? only : null;
        switch (node.m_type)
        {
            case RedPointType.HallMain_Warehouse:
                return m_capturedEquipent.Count;
            case RedPointType.Inventory_Item_NewOrRarityUp:
                // Without an id only the equipment types count, as towers have a badge of their
                // own; with an id the type does not matter.
                return m_dicItem.Values.Count(
                    item => item.isnew && (id == null ? item.Type is >= ItemType.PrimaryWeapon and <= ItemType.Special : item.ItemID == id));
            case RedPointType.Inventory_Tower_CanLevelUp:
                // One tower can add 2: a new one that can also level up counts once for each
                // reason.
                return m_dicItem.Values.Where(item => item.Type == ItemType.Tower && (id ?? item.ItemID) == item.ItemID)
                    .Sum(tower => (IsTowerCanLevelUp(tower.ItemID) ? 1 : 0) + (tower.isnew ? 1 : 0));
            case RedPointType.Inventory_Statue_IsNew:
                return m_statueList.Count(statue => statue.is_new && (id ?? statue.id) == statue.id);
            case RedPointType.Inventory_Currency_New:
                return id is not { } itemID ? GetNewUsableCurrencyItemCount() : IsNewUsableCurrencyItem(itemID) ? 1 : 0;
            default:
                ZyLog.LogError(LogModule.Tmp, $"[InventoryManagerRedpointchecker]:无法处理{node.m_type}类型的红点");
                return 0;
        }
    }

    /// <summary>The player has looked at a piece of equipment or a tower: its mark goes. Without a mark nothing is sent.</summary>
    public void CheckNewItemRedpoint(int itemID, Action<S_To_C_1023>? callback)
    {
        if (GetInventory(itemID) is { isnew: true })
        {
            ClearMark(itemID, 0, callback, user =>
            {
                // The towers are searched only when no equipment had the id. The badge counts read
                // isnew from m_dicItem and not from these lists, which is why Rebuild follows.
                if (!Change(user.Equip, piece => piece.tid == itemID, piece => piece with { is_new = false })
                    && !Change(user.Tower, tower => tower.tid == itemID, tower => tower with { is_new = false }))
                {
                    ZyLog.LogError(LogModule.Sys, $"item_{itemID}未拥有，检查红点失败");
                }
                Rebuild();
            });
        }
    }

    /// <summary>The same for a usable thing that is owned by number.</summary>
    public void CheckNewCurrencyItemRedpoint(int itemID, Action<S_To_C_1023>? callback)
    {
        if (IsNewUsableCurrencyItem(itemID))
        {
            ClearMark(itemID, 0, callback, _ =>
            {
                // This edits the list in place without calling SetItemList, so the badge has to be
                // checked explicitly afterwards.
                ClearUsableCurrencyItemNew(itemID);
                RedPointManager.Instance.CheckRedPoint(RedPointType.Inventory_Currency_New, itemID);
            });
        }
    }

    /// <summary>The same for a statue.</summary>
    public void CheckNewStatueRedpoint(int tid, int statueId, Action<S_To_C_1023>? callback)
    {
        // The guard goes by the id of the single statue, while tid is merely passed on to the
        // server.
        if (GetStatueByMsgId(statueId) is { id: not 0, is_new: true })
        {
            ClearMark(tid, statueId, callback, user =>
            {
                if (!Change(user.Statue, statue => statue.id == statueId, statue => statue with { is_new = false }))
                {
                    ZyLog.LogError(LogModule.Sys, $"statue_{statueId} not found, check redpoint failed.");
                }
                user.SetStatueList(user.Statue ?? [], sendEvent: true);
                RedPointManager.Instance.CheckRedPoint(RedPointType.Inventory_Statue_IsNew, statueId);
            });
        }
    }

    /// <summary>Marks what a push has brought, if it can be used.</summary>
    public void MarkUsableCurrencyItemsNew(List<Item>? received)
    {
        if (UserManager.Current is not { ItemList: { } owned } user)
        {
            return;
        }
        var changed = false;
        foreach (var item in received ?? [])
        {
            if (item.num <= 0 || !IsUsableCurrencyItem(item.tid))
            {
                continue;
            }
            // A thing not owned so far is added unmarked, so that the Change below finds it, marks
            // it and reports a change. For an entry that is already there the number stays as it
            // is; only the mark is set.
            if (!owned.Exists(known => known.tid == item.tid))
            {
                owned.Add(item with { is_new = false });
            }
            // Entries that are already marked do not fit, so receiving more of them leaves changed
            // false. The |= runs Change for every item, even once changed is true.
            changed |= Change(owned, known => known.tid == item.tid && !known.is_new, known => known with { is_new = true });
        }
        // The list is announced once after the loop, and not at all when no mark was set.
        if (changed)
        {
            user.SetItemList(owned);
        }
    }

    public static bool IsUsableCurrencyItem(int itemID) => CsvConfigManager.GetConfig<CsvItem>(itemID)?.Usable is { Length: > 0 };

    public static bool IsNewUsableCurrencyItem(int itemID) => GetCurrencyItem(itemID) is { } item && IsNewAndUsable(item);

    /// <summary>
    /// Counts entries, not pieces: five of one new item add 1.
    /// </summary>
    public static int GetNewUsableCurrencyItemCount() => UserManager.Current?.ItemList?.Count(IsNewAndUsable) ?? 0;

    /// <summary>What the player owns of it, if anything.</summary>
    public static Item? GetCurrencyItem(int itemID)
    {
        // Without a user or an item list the index falls back to -1, and the result is null, as
        // for an item that is not owned.
        var items = UserManager.Current?.ItemList;
        var index = items?.FindIndex(item => item.tid == itemID) ?? -1;
        return index < 0 ? null : items![index];
    }

    /// <summary>Takes the mark off here; the server keeps its own until it is told.</summary>
    public static void ClearUsableCurrencyItemNew(int itemID)
    {
        if (!Change(UserManager.Current?.ItemList, item => item.tid == itemID, item => item with { is_new = false }))
        {
            ZyLog.LogError(LogModule.Sys, $"item_{itemID}未拥有，检查货币红点失败");
        }
    }

    /// <summary>
    /// The number must be above 0, so an entry that is used up shows no badge even while its mark
    /// is still set.
    /// </summary>
    private static bool IsNewAndUsable(Item item) => item is { num: > 0, is_new: true } && IsUsableCurrencyItem(item.tid);

    /// <param name="clear">Takes the mark off here, once the server has forgotten its own.</param>
    internal static void ClearMark(int itemID, int statueId, Action<S_To_C_1023>? callback, Action<UserData> clear) =>
        SocketManager.Instance.SendMsg(
            () => new C_To_S_1023 { item_id = itemID, statue_id = statueId },
            reply =>
            {
                // A refusal, or a user who is gone by the time of the reply, leaves the marks here
                // untouched.
                if (reply.ret == 1 && UserManager.Current is { } user)
                {
                    clear(user);
                }
                // Runs for refused replies too, so the caller has to look at ret. The ids of the
                // request are written into the reply to tell which thing it is about.
                callback?.Invoke(reply with { item_id = itemID, statue_id = statueId });
            });

    /// <summary>Changes the first entry that fits; false when there is none.</summary>
    private static bool Change<T>(List<T>? list, Predicate<T> fits, Func<T, T> change)
    {
        var index = list?.FindIndex(fits) ?? -1;
        if (index >= 0)
        {
            // The change function returns a new value, which must be stored back at its index to
            // have an effect.
            list![index] = change(list[index]);
        }
        return index >= 0;
    }

    /// <summary>
    /// Names no item, unlike the check after a single mark was cleared.
    /// </summary>
    private void CheckCurrencyRedpoint() => RedPointManager.Instance.CheckRedPoint(RedPointType.Inventory_Currency_New);
}

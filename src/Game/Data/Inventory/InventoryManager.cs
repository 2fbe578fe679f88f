/*
 * Turns the current player's profile into lookups by item id and by piece id, a list of spare
 * pieces, a statue list and the two worn arrays. Init ties this to profile events: the handlers
 * for equipment, captured pieces and statues rebuild everything from UserManager.Current, then
 * announce the change or check red points. Rebuild empties and refills the shared collections and
 * ends with PutOn for the line-up in use. Lasting changes therefore belong in the profile, since a
 * value written only here is lost at the next rebuild.
 */
using MessageStruct;

namespace Game;

/// <summary>
/// What the player owns and wears outside battle. All of it follows from the profile and from the changes that the server has not
/// answered yet: they show at once, and one that is refused leaves nothing behind.
/// </summary>
public sealed partial class InventoryManager : IRedPointChecker
{
    public const int ReforgeCostItemID = ItemIds.ReforgeStone;
    public const int SuperiorReforgeCostItemID = ItemIds.SuperiorReforgeStone;
    public const int StatueReforgeCostItemID = ItemIds.StatueReforgeStone;
    public const int StatueSuperiorReforgeCostItemID = ItemIds.SuperiorStatueReforgeStone;

    /// <summary>One record for each item id: equipment and towers.</summary>
    private readonly Dictionary<int, InventoryItem> m_dicItem = [];

    /// <summary>Every piece of equipment in the bag.</summary>
    private readonly Dictionary<int, InventoryItem> m_dicEquipByMsgID = [];

    /// <summary>Captured pieces that wait to be taken or discarded, and second pieces of a kind in the bag.</summary>
    private readonly List<InventoryItem> m_capturedEquipent = [];

    private InventoryManager()
    {
    }

    public static InventoryManager Instance => GameService<InventoryManager>.Get(static () => new InventoryManager());

    public void Init()
    {
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, GetinventoryInfo);
        EventManager.addEvent(EventName.User_Inventory_Equip_Data_Update, UpdateInventoryEquipInfo);
        EventManager.addEvent(EventName.User_Inventory_Scratch_Data_Update, UpdateInventoryScratchInfo);
        EventManager.addEvent(EventName.User_Inventory_Statue_Data_Update, UpdateInventoryStatueInfo);
        EventManager.addEvent(EventName.User_ItemList_Changed, CheckCurrencyRedpoint);
        EventManager.addEvent(EventName.System_Logout, ClearForLogout);
    }

    /// <summary>
    /// Null tells an unknown id apart from a record; the default struct that TryGetValue leaves
    /// behind would look like an item of level 0.
    /// </summary>
    public InventoryItem? GetInventory(int itemID) => m_dicItem.TryGetValue(itemID, out var item) ? item : null;

    public InventoryItem? GetInventoryByMsgID(int msgItemID) =>
        m_dicEquipByMsgID.TryGetValue(msgItemID, out var item) ? item : null;

    /// <summary>
    /// A fresh array, so a caller can keep looping over it while a rebuild empties and refills the
    /// list.
    /// </summary>
    public InventoryItem[] GetCaptureEquipents() => [.. m_capturedEquipent];

    public InventoryItem? GetCaptureEquipent(int msgItemID)
    {
        // Searches by index because Find would return a zeroed struct for a missing piece, not
        // null.
        var index = m_capturedEquipent.FindIndex(piece => piece.msgItemID == msgItemID);
        return index < 0 ? null : m_capturedEquipent[index];
    }

    /// <summary>Pieces that the step from this level to the next takes.</summary>
    public int GetTowerExp(int level, int rarity) =>
        level < GlobalData.Instance.maxTowerLevel ? CsvConfigManager.GetTowerUpgradeCost(level + 1, rarity) : int.MaxValue;

    /// <summary>
    /// The tower's own highest level is checked apart from the global one that GetTowerExp uses. At
    /// level 3 the pieces held are compared with the cost listed for level 4, the same row that
    /// UpdateTowerLevel deducts.
    /// </summary>
    public bool IsTowerCanLevelUp(int towerId) =>
        GetInventory(towerId) is { } tower
        && tower.level < CsvConfigManager.GetHighestTowerLevel(towerId)
        && tower.exp >= GetTowerExp(tower.level, tower.rarity);

    private static InventoryItem ToItem(Equip piece) =>
        new(piece.tid, piece.level, piece.rarity, piece.buff_id, piece.para1, piece.equip_skill, piece.is_new)
        {
            msgItemID = piece.id,
            offeredSkill = piece.preview_skill,
        };

    /// <summary>
    /// The event's argument goes unused; Rebuild reads UserManager.Current instead.
    /// </summary>
    private void GetinventoryInfo(CustomUser user)
    {
        Rebuild();
        RedPointManager.Instance.CheckRedPoint(RedPointType.ComActionBar_Bag);
    }

    /// <summary>
    /// Rebuilds first so that listeners receive the new contents. Tower listeners are told as well,
    /// because a rebuild clears and refills both arrays.
    /// </summary>
    private void UpdateInventoryEquipInfo()
    {
        Rebuild();
        EventManager.sendEvent(EventName.Inventory_Equipment_Change, m_equipentArr);
        EventManager.sendEvent(EventName.Inventory_Tower_Change, m_useTowerArr);
        RedPointManager.Instance.CheckRedPoint(RedPointType.Inventory_Item);
        RedPointManager.Instance.CheckRedPoint(RedPointType.Inventory_Tower);
    }

    private void UpdateInventoryScratchInfo()
    {
        Rebuild();
        RedPointManager.Instance.CheckRedPoint(RedPointType.HallMain_Warehouse);
    }

    /// <summary>
    /// Drops the unanswered changes before rebuilding from an empty profile, so the views are
    /// emptied even if UserManager.Current is still set.
    /// </summary>
    private void ClearForLogout()
    {
        m_changes.Clear();
        Rebuild(new UserData());
    }

    /// <summary>
    /// Without a current user the views keep what they last held.
    /// </summary>
    private void Rebuild()
    {
        if (UserManager.Current is { } user)
        {
            Rebuild(user);
        }
    }

    private void Rebuild(UserData user)
    {
        Array.Clear(m_equipentArr);
        Array.Clear(m_useTowerArr);
        m_dicItem.Clear();
        m_dicEquipByMsgID.Clear();
        m_capturedEquipent.Clear();
        // Captured pieces enter only this list, so GetInventory and GetInventoryByMsgID do not
        // find them.
        m_capturedEquipent.AddRange((user.Scratch ?? []).Select(ToItem));
        foreach (var piece in user.Equip ?? [])
        {
            var item = ToItem(piece);
            m_dicEquipByMsgID[item.msgItemID] = item;
            // The first piece of a kind in bag order gets the record. With pieces 101 and 102 both
            // of kind 7, GetInventory(7) gives 101, while 102 joins the captured ones; both can be
            // found by piece id.
            if (!m_dicItem.TryAdd(item.ItemID, item))
            {
                m_capturedEquipent.Add(item);
            }
        }
        foreach (var tower in user.Tower ?? [])
        {
            // Towers get no msgItemID, so they are found by item id only.
            m_dicItem[tower.tid] = new InventoryItem(tower.tid, tower.level, tower.exp, tower.is_new);
        }
        m_statueList.Clear();
        m_statueList.AddRange(user.Statue ?? []);
        // Comes last, when the lookups and the statue list are already filled from the same
        // profile.
        PutOn(user.GetLoadoutInUse());
    }

    /// <summary>Keeps both ways to find a piece in step.</summary>
    private void SetInventory(in InventoryItem item)
    {
        if (item.Empty)
        {
            return;
        }
        // An item without a piece id, such as a tower, goes into the lookup by item id alone.
        if (item.msgItemID != 0)
        {
            m_dicEquipByMsgID[item.msgItemID] = item;
        }
        // Overwrites the record of its kind, unlike the rebuild, where the first piece stays.
        m_dicItem[item.ItemID] = item;
    }
}

using MessageStruct;

namespace Game;

// What is worn and placed.
public sealed partial class InventoryManager
{
    private readonly InventoryItem[] m_equipentArr = new InventoryItem[UserData.LoadoutPlaces];

    /// <summary>Tower slot 1 comes first.</summary>
    private readonly InventoryItem[] m_useTowerArr = new InventoryItem[UserData.LoadoutPlaces];

    /// <summary>Asked of the server and not answered yet, oldest first.</summary>
    private readonly List<LoadoutChange> m_changes = [];

    public InventoryItem[] GetEquipent() => m_equipentArr;

    public InventoryItem[] GetUseTowers() => m_useTowerArr;

    /// <summary>The row of the weapon that the hero holds; null for bare hands.</summary>
    public CsvItem? GetWeapon() =>
        CsvConfigManager.GetConfig<CsvItem>(Array.Find(m_equipentArr, static piece => piece is { Empty: false, Type: ItemType.PrimaryWeapon }).ItemID);

    /// <summary>The first free tower slot, counted from 1; -1 when all are taken.</summary>
    public int GetTowerInUseIndex() => GetTowerInUseIndex(0);

    /// <summary>The slot of this tower, counted from 1, or -1.</summary>
    public int GetTowerInUseIndex(int itemID)
    {
        var index = Array.FindIndex(m_useTowerArr, tower => tower.ItemID == itemID);
        return index < 0 ? -1 : index + 1;
    }

    /// <summary>Wears a piece in place of the one in its slot.</summary>
    public void SetInventoryInUse(int itemID)
    {
        if (GetInventory(itemID) is { Dirty: false, IsUse: false } item && item.GetInventoryPos() is var place and >= 0)
        {
            Ask(new LoadoutChange(itemID, place, IsTower: false), InventoryChange.Wear, item.msgItemID, 0);
        }
    }

    /// <summary>Places a tower in slot 1 to 5, in place of the one there.</summary>
    public void SetTowerInUse(int pos, int itemID)
    {
        if (GetInventory(itemID) is not { Dirty: false } tower)
        {
            return;
        }
        if (tower.IsTowerUse || pos is < 1 or > UserData.LoadoutPlaces)
        {
            ZyLog.Log(LogModule.Sys, tower.IsTowerUse ? "该塔已使用！" : "该塔已使用！且位置相同");
            return;
        }
        Ask(new LoadoutChange(itemID, pos - 1, IsTower: true), InventoryChange.PlaceTower, itemID, pos);
    }

    public void ApplyActiveLoadoutFromUserData(bool sendEvents)
    {
        if (UserManager.Current is { } user && user.TryGetActiveLoadoutSlot(out var slot))
        {
            ApplyLoadoutSlot(slot, sendEvents);
        }
    }

    public void ApplyLoadoutSlot(LoadoutSlotView slot, bool sendEvents)
    {
        PutOn(slot);
        if (sendEvents)
        {
            EventManager.sendEvent(EventName.Inventory_Equipment_Change, m_equipentArr);
            EventManager.sendEvent(EventName.Inventory_Tower_Change, m_useTowerArr);
            EventManager.sendEvent(EventName.Inventory_StatueList_change);
            EventManager.sendEvent(EventName.UI_HeroInfoChanged);
            EventManager.sendEvent(EventName.Inventory_Loadout_Change);
        }
    }

    /// <summary>Shows a change and asks the server for it.</summary>
    private void Ask(LoadoutChange change, int cat, int value1, int value2)
    {
        m_changes.Add(change);
        PutOn(change);
        Announce(change);
        AskServer(cat, value1, value2, reply =>
        {
            m_changes.Remove(change);
            if (reply.ret == 1)
            {
                Keep(change);
                Rebuild();
                LoadoutManager.Instance.SaveActiveLoadout(null, null);
            }
            else
            {
                Rebuild();
                Announce(change);
            }
        });
    }

    private void Announce(LoadoutChange change)
    {
        if (change.IsTower)
        {
            EventManager.sendEvent(EventName.Inventory_Tower_Change, m_useTowerArr);
        }
        else
        {
            EventManager.sendEvent(EventName.Inventory_Equipment_Change, m_equipentArr);
        }
    }

    /// <summary>Enters a change that the server has accepted.</summary>
    private void Keep(LoadoutChange change)
    {
        if (UserManager.Current is { } user && GetInventory(change.ItemID) is { } item)
        {
            var loadout = user.GetLoadoutInUse();
            if (change.IsTower)
            {
                loadout.tower_tids![change.Place] = item.ItemID;
            }
            else
            {
                loadout.equip_ids![change.Place] = item.msgItemID;
            }
            user.UpsertLoadoutSlot(loadout, setActive: true);
        }
    }

    /// <summary>Puts on a line-up, and on top of it what the server has not answered yet.</summary>
    private void PutOn(in LoadoutSlotView loadout)
    {
        for (var place = 0; place < UserData.LoadoutPlaces; place++)
        {
            Put(new InventoryItem(0), m_equipentArr, place, InventoryItem.EmptyPos);
            Put(new InventoryItem(0), m_useTowerArr, place, InventoryItem.EmptyPos);
        }
        for (var place = 0; place < UserData.LoadoutPlaces; place++)
        {
            if (m_dicEquipByMsgID.TryGetValue(loadout.equip_ids?.ElementAtOrDefault(place) ?? 0, out var piece))
            {
                Put(piece, m_equipentArr, place, place);
            }
            if (m_dicItem.TryGetValue(loadout.tower_tids?.ElementAtOrDefault(place) ?? 0, out var tower))
            {
                Put(tower, m_useTowerArr, place, place + 1);
            }
        }
        ApplyLoadoutStatue(loadout.statue_id);
        m_changes.ForEach(PutOn);
    }

    private void PutOn(LoadoutChange change)
    {
        var slots = change.IsTower ? m_useTowerArr : m_equipentArr;
        if (GetInventory(change.ItemID) is { } item && !slots.Any(worn => worn.ItemID == change.ItemID))
        {
            Put(item with { Dirty = true }, slots, change.Place, change.IsTower ? change.Place + 1 : change.Place);
        }
    }

    /// <summary>Fills a slot and takes off what was there.</summary>
    private void Put(InventoryItem item, InventoryItem[] slots, int place, int pos)
    {
        SetInventory(slots[place] with { Pos = slots == m_useTowerArr ? 0 : InventoryItem.EmptyPos });
        item.Pos = pos;
        slots[place] = item;
        SetInventory(item);
    }

    /// <param name="Place">Counts from 0, for towers too.</param>
    private readonly record struct LoadoutChange(int ItemID, int Place, bool IsTower);
}

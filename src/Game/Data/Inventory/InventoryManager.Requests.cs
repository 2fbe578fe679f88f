using MessageStruct;

namespace Game;

// Captured equipment, levels of towers and reforged pieces.
public sealed partial class InventoryManager
{
    /// <summary>Raises a tower by one level, for the pieces that this takes.</summary>
    /// <param name="refused">Runs when nothing has come of it, with what the server said if it was asked.</param>
    public void UpdateTowerLevel(int itemID, Action<S_To_C_1003>? refused = null)
    {
        if (GetInventory(itemID) is not { Dirty: false } tower || tower.level >= CsvConfigManager.GetHighestTowerLevel(itemID))
        {
            refused?.Invoke(default);
            return;
        }
        AskServer(InventoryChange.RaiseTower, itemID, 0, reply =>
        {
            ZyLog.Log(LogModule.Sys, "塔升级响应！");
            if (reply.ret != 1 || UserManager.Current?.Tower is not { } towers)
            {
                refused?.Invoke(reply);
                return;
            }
            var index = towers.FindIndex(owned => owned.tid == itemID);
            var raised = towers[index];
            raised.level++;
            raised.exp -= CsvConfigManager.GetTowerUpgradeCost(raised.level, tower.rarity);
            towers[index] = raised;
            ShowTower(itemID);
        });
    }

    /// <summary>Spends one piece on a tower: it becomes usable or comes nearer to its next level.</summary>
    public void UpdateTowerExp(int itemID)
    {
        if (GetInventory(itemID) is { Dirty: true })
        {
            return;
        }
        AskServer(InventoryChange.SpendTowerFragments, itemID, 1, reply =>
        {
            if (reply.ret != 1 || UserManager.Current?.Tower is not { } towers)
            {
                return;
            }
            if (reply.value1 is 1 or 2)
            {
                if (!towers.Exists(owned => owned.tid == itemID))
                {
                    towers.Add(new Tower { tid = itemID });
                }
                Change(
                    towers,
                    owned => owned.tid == itemID,
                    owned => reply.value1 == 1 ? owned with { level = 1 } : owned with { exp = owned.exp + 1 });
            }
            ShowTower(itemID);
            GetInventory(itemID)?.Info();
        });
    }

    /// <summary>Takes a captured piece into the bag, in place of the one of its kind there.</summary>
    public void AwardCapture(int msgItemID)
    {
        List<Equip> choices = [.. UserManager.Current?.Scratch ?? [], .. UserManager.Current?.Equip ?? []];
        var index = choices.FindIndex(piece => piece.id == msgItemID);
        if (index < 0)
        {
            ZyLog.LogWarning(LogModule.Sys, $"no item in capture list msgItemID={msgItemID}");
            return;
        }
        var chosen = choices[index];
        AskServer(InventoryChange.TakeCaptured, chosen.tid, chosen.id, reply =>
        {
            if (reply.ret != 1)
            {
                ZyLog.LogError(LogModule.Sys, "服务器替换物品失败！");
            }
            else if (UserManager.Current is { } user)
            {
                Take(user, chosen);
                EventManager.sendEvent(EventName.Capture_Contrast_End, false);
            }
        });
    }

    public void DiscardCapture(int msgItemID) => Discard(InventoryChange.DiscardCaptured, msgItemID, piece => piece.msgItemID == msgItemID);

    /// <summary>Discards every captured piece up to a rarity.</summary>
    public void DiscardCaptureByRarity(int rarity) => Discard(InventoryChange.DiscardCapturedUpTo, rarity, piece => piece.rarity <= rarity);

    /// <summary>Enters a reforged piece. Nothing when the player has none of its kind.</summary>
    public InventoryItem? ChangeEquip(Equip? reforged)
    {
        if (reforged is not { } piece || GetInventory(piece.tid) is not { } old)
        {
            return null;
        }
        UserManager.Current?.ChangeEquipData(piece with { in_use = old.IsUse ? 1 : 0 });
        Rebuild();
        var item = GetInventory(piece.tid)!.Value;
        EventManager.sendEvent(EventName.Inventory_Affix_Reforge_Change, item);
        return item;
    }

    /// <summary>Enters the affixes that a superior reforge offers for a piece.</summary>
    public void KeepOffer(int itemID, List<int>? skills)
    {
        if (GetInventory(itemID) is { } item && UserManager.Current?.Equip is { } bag)
        {
            Change(bag, piece => piece.id == item.msgItemID, piece => piece with { preview_skill = skills });
            Rebuild();
        }
    }

    private static void AskServer(int cat, int value1, int value2, Action<S_To_C_1003> answered) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1003 { cat = cat, value1 = value1, value2 = value2 },
        reply =>
        {
            answered(reply);
            UiToast.ShowTrouble(reply.ret, reply.info);
        });

    private static void Take(UserData user, Equip chosen)
    {
        var bag = user.Equip ?? [];
        var loadout = user.GetLoadoutInUse();
        var place = loadout.equip_ids!.FindIndex(id => bag.Exists(piece => piece.id == id && piece.tid == chosen.tid));
        if (place >= 0)
        {
            loadout.equip_ids[place] = chosen.id;
            user.UpsertLoadoutSlot(loadout, setActive: true);
        }
        user.SetScratchData([.. (user.Scratch ?? []).Where(piece => piece.id != chosen.id)]);
        user.SetEquipData([.. bag.Where(piece => piece.tid != chosen.tid), chosen with { in_use = place >= 0 ? 1 : 0 }]);
        if (place >= 0)
        {
            LoadoutManager.Instance.SaveActiveLoadout(null, null);
        }
    }

    private void ShowTower(int itemID)
    {
        Rebuild();
        EventManager.sendEvent(EventName.Inventory_Ui_Tower_Tips, itemID);
        EventManager.sendEvent(EventName.Inventory_Tower_Change, m_useTowerArr);
    }

    /// <summary>Second pieces in the bag are offered with the captured ones, so they go for good too. What is worn stays.</summary>
    private void Discard(int cat, int value, Predicate<InventoryItem> isMeant) => AskServer(cat, value, 0, reply =>
    {
        if (reply.ret != 1)
        {
            ZyLog.LogError(LogModule.Sys, "服务器摧毁战利品失败！");
            return;
        }
        if (UserManager.Current is not { } user)
        {
            return;
        }
        HashSet<int> gone = [.. m_capturedEquipent.Where(piece => isMeant(piece)).Select(piece => piece.msgItemID)];
        gone.ExceptWith(m_equipentArr.Select(worn => worn.msgItemID));
        user.Equip?.RemoveAll(piece => gone.Contains(piece.id));
        user.SetScratchData([.. (user.Scratch ?? []).Where(piece => !gone.Contains(piece.id))]);
        EventManager.sendEvent(EventName.Capture_Contrast_End, false);
    });
}

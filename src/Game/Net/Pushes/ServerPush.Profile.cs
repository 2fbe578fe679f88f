/*
 * Applies a push to the profile in two ways. RefreshUserData adds received things to the heroes,
 * equipment, captured pieces, towers and statues, while RefreshInfoNoItem sets balances,
 * privileges and item counts to new values. Lists are taken from the profile, or started empty,
 * and handed back through its setters, which is what stores a new one. Entries without a config
 * row are logged and skipped so that the rest still counts. Received things add up, so entering
 * the same push twice would give them twice.
 */
using MessageStruct;

namespace Game;

// Enters what a push brings into the player's profile. The server keeps its books by the same rules.
public sealed partial class ServerPush
{
    private static void RefreshUserData(in S_To_C_2001 push, UserData user)
    {
        // Ordinary and extra items are treated alike, and a missing list counts as empty.
        List<Item> received = [.. push.item ?? [], .. push.extra_item ?? []];
        if (received.Count == 0)
        {
            return;
        }
        ZyLog.Log(LogModule.Net, $"收到服务器发来{received.Count}个物品");
        var heroes = user.Hero ?? [];
        var equipment = user.Equip ?? [];
        var captured = user.Scratch ?? [];
        var towers = user.Tower ?? [];
        var statues = user.Statue ?? [];
        foreach (var item in received)
        {
            if (CsvConfigManager.GetConfig<CsvItem>(item.tid) is not { } row)
            {
                ZyLog.LogWarning(LogModule.Net, $"[ServerPush] Skip RefreshUserData item because CsvItem is missing. tid={item.tid}");
                continue;
            }
            // An item that fits no case changes nothing here; counts of such items are set by
            // ChangeItemCount.
            switch (ItemKind.Of(item.tid))
            {
                case ItemType.Tower:
                    // A tower's first level is priced by the rarity in its item row.
                    AddTowerFragments(towers, item, CsvConfigManager.GetTowerUpgradeCost(1, row.RarityType));
                    break;
                case ItemKind.Hero:
                    AddHeroFragments(heroes, item);
                    break;
                case ItemType.Statue:
                    statues.Add(ToStatue(item));
                    break;
                // The first piece of a tid becomes equipment, and another one is captured while
                // the first is owned. The check sees pieces added earlier in this loop, so two new
                // pieces of one tid in a single push end up in different lists.
                case var _ when ItemKind.EquipmentSlot(item.tid) >= 0:
                    (equipment.Exists(owned => owned.tid == item.tid) ? captured : equipment).Add(ToEquip(item));
                    break;
            }
        }
        // The setters run once after the loop, not per item, and all five run even when only one
        // kind arrived.
        user.SetHeroData(heroes);
        user.SetEquipData(equipment);
        user.SetScratchData(captured);
        user.SetTowerData(towers);
        user.SetStatueList(statues, sendEvent: true);
    }

    /// <summary>
    /// For equipment the item's num is the level, not an amount.
    /// </summary>
    private static Equip ToEquip(in Item item) => new()
    {
        id = item.id,
        tid = item.tid,
        is_new = item.is_new,
        level = item.num,
        rarity = item.rarity,
        buff_id = item.buff_id,
        equip_skill = item.equip_skill,
        para1 = item.para1,
        para2 = item.para2,
    };

    /// <summary>
    /// As with equipment, num carries the level.
    /// </summary>
    private static Statue ToStatue(in Item item) => new()
    {
        id = item.id,
        tid = item.tid,
        is_new = item.is_new,
        level = item.num,
        rarity = item.rarity,
        buff_id = item.buff_id,
        statue_skill = item.statue_skill,
    };

    private static void AddTowerFragments(List<Tower> towers, Item item, int cost)
    {
        var index = towers.FindIndex(owned => owned.tid == item.tid);
        // A tower not yet owned starts at level 0 without fragments, and stays listed like that
        // until the first level is paid.
        var tower = index < 0 ? new Tower { tid = item.tid } : towers[index];
        if (Unlock(ref tower.level, ref tower.exp, item.num, cost))
        {
            tower.is_new = true;
        }
        Put(towers, index, tower);
    }

    private static void AddHeroFragments(List<MsgHero> heroes, Item item)
    {
        // The hero's price depends on the rarity in CsvHero, not on that of the item row, so this
        // second lookup can fail by itself.
        if (CsvConfigManager.GetConfig<CsvHero>(item.tid) is not { } row)
        {
            ZyLog.LogWarning(LogModule.Net, $"[ServerPush] Skip hero reward because CsvHero is missing. tid={item.tid}");
            return;
        }
        // Heroes are matched by id, whereas towers are matched by tid.
        var index = heroes.FindIndex(owned => owned.id == item.tid);
        var hero = index < 0 ? new MsgHero { id = item.tid } : heroes[index];
        if (Unlock(ref hero.level, ref hero.exp, item.num, CsvConfigManager.GetHeroUpgradeCost(1, row.Rarity)))
        {
            hero.is_new = true;
        }
        Put(heroes, index, hero);
    }

    /// <summary>Adds fragments. True when they brought the first level, which costs some; further levels are the player's choice.</summary>
    private static bool Unlock(ref int level, ref int fragments, int received, int cost)
    {
        // Fragments are kept whatever is returned. With a cost of 10, 4 held and 8 received make
        // 12, which gives level 1 and leaves 2. At level 1 or above all 12 stay and the result is
        // false.
        fragments += received;
        if (level > 0 || fragments < cost)
        {
            return false;
        }
        level = 1;
        fragments -= cost;
        return true;
    }

    /// <summary>
    /// Takes the index from FindIndex: a negative one means the entry is new and goes to the end.
    /// </summary>
    private static void Put<T>(List<T> list, int index, T entry)
    {
        if (index < 0)
        {
            list.Add(entry);
        }
        else
        {
            list[index] = entry;
        }
    }

    /// <summary>
    /// The category selects what is set; the named numbers are balances and privileges, and any
    /// other is taken for an item id. A null list changes nothing.
    /// </summary>
    private static void RefreshInfoNoItem(List<ChangeInfo>? changes, UserData user)
    {
        foreach (var change in changes ?? [])
        {
            switch (change.cat)
            {
                case 1:
                    // The cast narrows the value but keeps a missing one null, so the setter
                    // receives it as missing.
                    user.SetRedDiamond((int?)change.old1, (int?)change.new1);
                    break;
                case 2:
                    user.SetBlueDiamond((int?)change.old1, (int?)change.new1);
                    break;
                case 3:
                    user.SetExp(change.old1, change.new1);
                    break;
                case 8001:
                    user.SetNoAds(change.old1, change.new1, sendEvent: true);
                    break;
                case 8002:
                    user.SetDoubleExp(change.old1, change.new1, sendEvent: true);
                    break;
                case 8003:
                    user.SetGameSpeedUp(change.old1, change.new1, sendEvent: true);
                    break;
                case 10001:
                    user.SetSeasonPassAdvencedState(change.old1 != 0, change.new1 != 0, sendEvent: true);
                    break;
                default:
                    ChangeItemCount(change, user);
                    break;
            }
        }
    }

    private static void ChangeItemCount(in ChangeInfo change, UserData user)
    {
        var tid = change.cat;
        if (CsvConfigManager.GetConfig<CsvItem>(tid) == null)
        {
            ZyLog.LogWarning(LogModule.Net, $"[ServerPush] Skip change info because CsvItem is missing. tid={tid}");
            return;
        }
        // Only a missing value is refused here; 0 is a valid count and goes on.
        if (change.new1 is not { } count)
        {
            // One entry without a value must not cost the player those after it.
            ZyLog.LogWarning(LogModule.Net, $"[ServerPush] Skip change info without a new count. tid={tid}");
            return;
        }
        var items = user.ItemList ?? [];
        var index = items.FindIndex(owned => owned.tid == tid);
        var item = index < 0 ? new Item { tid = tid } : items[index];
        // An item not in the list counts as 0, and without an old value nothing is compared. A
        // mismatch is only logged: with 4 held, an old value of 5 and a new one of 7, the warning
        // appears and 7 is stored.
        if (change.old1 is { } expected && expected != item.num)
        {
            ZyLog.LogWarning(LogModule.Net, $"<serverPush>:道具{tid}数据异常!");
        }
        // The count replaces the old one instead of being added, so repeating the change gives the
        // same result. At 0 the entry stays in the list.
        item.num = (int)count;
        Put(items, index, item);
        user.SetItemList(items);
    }
}

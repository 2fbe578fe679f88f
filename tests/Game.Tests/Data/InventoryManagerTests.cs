/*
 * Checks InventoryManager together with the user data, the server messages and the red point
 * badges around it. The constructor loads tables, connects a ScriptedSocket, initialises the
 * managers and then sets a user whose pieces, towers and statues the tests refer to by id. A test
 * calls the manager, plays the server's reply through Answer and looks at the inventory or the
 * user data. Setting user data again afterwards shows whether a change was also made there and not
 * just in the manager's own copy.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class InventoryManagerTests
{
    private readonly ScriptedSocket _socket;
    private readonly InventoryManager _inventory;
    private readonly UserData _user;

    public InventoryManagerTests()
    {
        StaticServices.Reset();
        TestTables.Load(
            ("CsvItem", "ID,RarityType,Usable\nint,int,int[]\n1003,1,\n1031,1,[1]\n6010,1,\n"),
            ("CsvExp", "ID,Exp,Tower1Exp\nint,long,int\n1,0,10\n2,100,20\n"),
            ("CsvBaseValueTemplate", "ID,BaseValue\nint,float\n1,10\n"));
        _socket = ScriptedSocket.Connect();
        _inventory = InventoryManager.Instance;
        _inventory.Init();
        ServerPush.Instance.Init();
        // Piece 1 is worn and piece 2 is a second one of the same tid. The pieces in scratch are
        // captured ones not yet taken.
        UserManager.SetUserData(new CustomUser
        {
            equip = [Piece(1, 2100) with { in_use = 1 }, Piece(2, 2100), Piece(3, 2101), Piece(4, 11003) with { is_new = true }],
            scratch = [Piece(5, 2100), Piece(6, 2100) with { rarity = 3 }],
            tower = [new Tower { tid = 6010, level = 1, exp = 20, is_new = true }],
            statue = [new Statue { id = 7, tid = 12001, rarity = 1 }, new Statue { id = 8, tid = 12001, rarity = 1, pos = 1 }],
            item = [],
        });
        _user = UserManager.Current!;
    }

    private static Equip Piece(int id, int tid) => new() { id = id, tid = tid, level = 1, rarity = 1, buff_id = 1 };

    /// <summary>
    /// The reply takes effect only when a frame runs, so both steps belong together.
    /// </summary>
    private void Answer<T>(int id, T reply)
    {
        _socket.Answer(id, reply);
        World.Current.Frame(null);
    }

    private IEnumerable<int> Captured => _inventory.GetCaptureEquipents().Select(piece => piece.msgItemID);

    [Fact]
    public void A_discarded_piece_does_not_come_back()
    {
        // Besides the two from scratch, piece 2 is offered, as a double of the worn piece 1.
        // Pieces 3 and 4 are the only ones of their tid.
        Assert.Equal([5, 6, 2], Captured);
        _inventory.DiscardCapture(2);
        Answer(1003, new S_To_C_1003 { ret = 1 });
        // Setting the data makes the inventory build itself again; piece 2 would reappear if it
        // were still in the user data.
        _user.SetTowerData(_user.Tower!);
        Assert.Equal([5, 6], Captured);

        _inventory.DiscardCaptureByRarity(2);
        // A reply with ret 0 is a refusal and nothing may change. After the accepted one, piece 5
        // of rarity 1 is gone and piece 6 of rarity 3 remains.
        Answer(1003, new S_To_C_1003 { ret = 0 });
        Assert.Equal([5, 6], Captured);
        _inventory.DiscardCaptureByRarity(2);
        Answer(1003, new S_To_C_1003 { ret = 1 });
        _user.SetEquipData(_user.Equip!);
        Assert.Equal([6], Captured);
        Assert.Equal([1, 3, 4], _user.Equip!.Select(piece => piece.id));
    }

    [Fact]
    public void A_taken_piece_replaces_its_kind_and_is_worn_like_it()
    {
        _inventory.AwardCapture(6);
        Answer(1003, new S_To_C_1003 { ret = 1 });
        // Piece 6 has the same tid as 1 and 2, so both leave the list. As 1 was worn, 6 takes over
        // slot 0, and the message sent last tells the server so.
        Assert.Equal([3, 4, 6], _user.Equip!.Select(piece => piece.id));
        Assert.Equal([5], Captured);
        Assert.Equal(6, _inventory.GetEquipent()[0].msgItemID);
        Assert.Contains("\"equip_ids\":[6,0,0,0,0]", _socket.Sent[^1].Body);
    }

    [Fact]
    public void Without_a_connection_a_change_is_taken_back_at_once()
    {
        List<int> shown = [];
        EventManager.addEvent<InventoryItem[]>(EventName.Inventory_Equipment_Change, slots => shown.Add(slots[0].ItemID));
        _socket.Cancel();
        _inventory.SetInventoryInUse(2101);
        // The change is shown first and then undone, so listeners hear 2101 and after it the old
        // 2100.
        Assert.Equal([2101, 2100], shown);
        Assert.False(_inventory.GetInventory(2101)!.Value.Dirty);
    }

    [Fact]
    public void A_piece_spent_on_a_tower_makes_it_usable_or_counts_for_its_next_level()
    {
        // The result in value1 decides: 2 adds one to the experience, from 20 to 21, 1 makes the
        // tower usable at level 1, and 0 changes nothing.
        foreach (var (id, result) in new[] { (6010, 2), (6020, 1), (6030, 0) })
        {
            _inventory.UpdateTowerExp(id);
            Answer(1003, new S_To_C_1003 { ret = 1, value1 = result });
        }
        _user.SetTowerData(_user.Tower!);
        Assert.Equal(21, _inventory.GetInventory(6010)!.Value.exp);
        Assert.Equal(1, _inventory.GetInventory(6020)!.Value.level);
        Assert.Null(_inventory.GetInventory(6030));
    }

    [Fact]
    public void Placed_and_raised_statues_are_not_sold_with_the_others()
    {
        Statue spare = new() { id = 9, tid = 12001, rarity = 1 };
        // Four statues, of which only 9 is free to sell: 7 is placed through the loadout slot
        // below, 8 by its pos, and 10 has been raised a level.
        _user.SetStatueList([.. _user.Statue!, spare, spare with { id = 10, level = 1 }], sendEvent: true);
        _user.UpsertLoadoutSlot(new LoadoutSlotView { slot_id = 2, statue_id = 7 }, setActive: false);
        _inventory.StatueControll(StatueChange.StatueSellAll, 0, 2, false, null);
        Answer(1035, new S_To_C_1035 { ret = 1 });
        Assert.Equal([7, 8, 10], _inventory.GetStatueList().Select(statue => statue.id));
    }

    [Fact]
    public void Badges_count_what_is_new_until_it_was_looked_at()
    {
        // Keeps the last count reported for each type; an event with extra data leaves the earlier
        // count in place.
        Dictionary<RedPointType, int> shown = [];
        EventManager.addEvent<RedPointType, bool, int, object[]?>(
            EventName.RedPoint_StateChanged, (type, _, count, extra) => shown[type] = extra == null ? count : shown.GetValueOrDefault(type));
        int Count(RedPointType type) => RedPointManager.Instance.CheckRedPoint(type);
        // Tower 6010 counts twice, as new and because its 20 experience covers the cost of 10.
        // Piece 4 is the third.
        Assert.Equal(3, Count(RedPointType.HallMain_Warehouse));
        Assert.Equal(2, Count(RedPointType.Inventory_Tower_CanLevelUp));
        Assert.Equal(0, Count(RedPointType.Inventory_Item_NewOrRarityUp));

        S_To_C_2001 push = new() { item_flag = 1, item = [new Item { tid = 1031, num = 3 }, new Item { tid = 1003, num = 3 }] };
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        // The same push arrives twice, but the currency badge counts it once.
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        Assert.Equal(1, Count(RedPointType.Inventory_Currency_New));
        Assert.Equal(3, shown[RedPointType.ComActionBar_Bag]);

        var answers = 0;
        _inventory.CheckNewItemRedpoint(2101, _ => answers++);
        _inventory.CheckNewItemRedpoint(6010, _ => answers++);
        Answer(1023, new S_To_C_1023 { ret = 1 });
        _inventory.CheckNewCurrencyItemRedpoint(1031, _ => answers++);
        Answer(1023, new S_To_C_1023 { ret = 1 });
        // Three calls, yet two callbacks: 2101 was not marked as new, so there was nothing to
        // confirm.
        Assert.Equal(2, answers);
        Assert.Equal(1, Count(RedPointType.Inventory_Tower_CanLevelUp));
        Assert.Equal(1, shown[RedPointType.ComActionBar_Bag]);
    }
}

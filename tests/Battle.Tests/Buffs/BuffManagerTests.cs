/*
 * Tests how BuffManager turns table rows into buffs, offers them, and applies what is picked. The
 * constructor loads small tables and a player with three towers; Begin then starts a stage, and
 * nothing can be picked before it. Picks go by RuntimeID through OnSelectBuff, which changes what
 * is offered next, while gifts and enemy buffs take other paths that do not count as picks.
 */
using Game;
using Game.Tests;
using MessageStruct;

namespace Battle.Tests;

/// <summary>
/// Classes of one collection do not run at the same time, which the shared static services require.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class BuffManagerTests
{
    /// <summary>
    /// The first line names the columns and the second gives their types. Cannon is open to attack
    /// buffs, Arrow to attack speed and Flame to neither, which decides whether rows 2 and 3 enter
    /// a tower's pool.
    /// </summary>
    private const string Towers = """
        ID,Name_L,TowerType,Level,HasAttackBuff,HasAttackSpeedBuff
        int,string,int,int,int,int
        21,Cannon,20,1,1,0
        31,Arrow,30,1,0,1
        41,Flame,40,1,0,0

        """;

    /// <summary>
    /// Row 10091 replaces 10080, 10103 asks for tower level 5, and 99999 has a row but no kind. Num
    /// limits how often a row can be picked: 10091 goes after one pick, while row 2 with 0 can be
    /// picked again.
    /// </summary>
    private const string Buffs = """
        ID,BuffType,Explain_L,TowerType,TowerLevel,Weight,IsBasic,Value_1,Value_2,Num,ReplaceBuff
        int,int,string,int,int,int,int,float,float,int,int
        1,0,tower,0,0,10,1,0,0,0,0
        2,0,attack {0}%,0,0,10,1,20,0,0,0
        3,0,speed {0}%,0,0,10,1,20,0,0,0
        4,0,hero {0}%,0,0,10,1,30,0,0,0
        5,0,health {0}%,0,0,10,1,30,0,0,0
        102,100,worse,0,0,0,0,50,0,0,0
        10080,0,crit {0},20,0,10,0,15,0,1,0
        10091,0,better crit {0},20,0,10,0,25,0,1,10080
        10103,0,late,20,5,10,0,1,0,0,0
        10230,0,gold,1100,0,10,0,1,0,0,0
        21001,0,all {0}%,0,0,10,0,10,0,0,0
        99999,0,nobody,0,0,3,0,1,0,4,0

        """;

    private readonly List<string> _lines = [];
    private readonly BuffManager _manager = new();

    public BuffManagerTests()
    {
        StaticServices.Reset();
        // Tables come after the reset and before the inventory and the user, which are set up on
        // top of them. Of the three towers only 6020 has an item row, and so a rarity.
        TestTables.Load(("CsvBuff", Buffs), ("CsvTower", Towers), ("CsvItem", "ID,RarityType,Type\nint,int,int\n6020,2,6\n"),
            ("CsvGameStage", "ID,NerfBuff\nint,int[]\n1,[]\n2,[21001]\n1001,[]\n"), ("CsvExp", "ID,Exp\nint,long\n1,0\n"), ("CsvGamePlayerExp", "ID,UpExp\nint,int\n1,10\n"));
        InventoryManager.Instance.Init();
        UserManager.SetUserData(new CustomUser
        {
            equip = [],
            scratch = [],
            statue = [],
            item = [],
            tower = [.. new[] { 6020, 6030, 6040 }.Select((id, index) => new Tower { tid = id, level = 1, pos = index + 1 })],
        });
        // Catches the log so that tests can compare its messages; set after the reset, which could
        // otherwise undo it.
        Log.Write = (_, text, _) => _lines.Add(text);
    }

    private void Begin(int stage = 1)
    {
        // The stage is set in GameData before the manager starts on it.
        GameData.Instance.Init(stage, 1);
        _manager.Init(stage);
    }

    /// <summary>
    /// Picks as a player does, by the ID of the very object in the pool; a copy has another ID. A
    /// buff that is missing from the pool fails here.
    /// </summary>
    private void Pick(BuffBase? buff) => _manager.OnSelectBuff(buff!.RuntimeID);

    private void PickTower(TowerType tower) => Pick(_manager.FindPoolBuff(tower, 1));

    private static string Ids(IEnumerable<BuffBase> buffs) => string.Join(' ', buffs.Select(buff => (int)buff.CsvID));

    [Fact]
    public void A_row_becomes_its_kind_with_its_own_or_given_values()
    {
        var own = (AttackBoostBuff)BuffManager.CsvIdToBuff(2)!;
        Assert.Equal(("attack 20%", ModifierSourceGroup.InGameSelection, 10), (own.ToString(), own.SourceGroup, own.GetWeight()));
        Assert.Equal(0.2f, own.ModifyAttack(), 0.0001f);
        Assert.Equal("attack 35%", BuffManager.CsvIdToBuff(2, [35])!.ToString());
        // An empty list counts as given values and yields 0; it does not fall back to the 20 of
        // the row.
        Assert.Equal("attack 0%", BuffManager.CsvIdToBuff(2, [])!.ToString());

        // The pick and the tower are set first to show what a copy keeps: the tower type, but
        // neither the count of picks nor the RuntimeID. It still counts as the same buff.
        own.OnSelect();
        own.SetTowerType(TowerType.Arrow);
        var copy = BuffManager.CopyBuffStatic(own)!;
        Assert.Equal((TowerType.Arrow, 0, true), (copy.GetTowerType(), copy.GetSelectCount(), copy.IsSame(own)));
        Assert.NotEqual(own.RuntimeID, copy.RuntimeID);
    }

    [Fact]
    public void A_row_without_a_kind_does_nothing_and_no_row_is_no_buff()
    {
        // A row without a kind yields a harmless buff that keeps its weight of 3, while a missing
        // row yields null. Both leave a line in the log.
        var empty = BuffManager.CsvIdToBuff(99999)!;
        Assert.Equal((typeof(EmptyBuff), BuffTargetType.None, 3), (empty.GetType(), empty.TargetType, empty.GetWeight()));
        Assert.Null(BuffManager.CsvIdToBuff(77));
        Assert.Equal(["[Battle] buff get instantiate is null id :99999", "[Battle] buff config not found ,buff id is :77"], _lines);
    }

    [Theory]
    [InlineData(TowerType.Cannon, "<color=#c047ff>Cannon</color>")]
    [InlineData(TowerType.Arrow, "<color=white>Arrow</color>")]
    [InlineData(TowerType.Empty, "")]
    public void A_towers_buff_names_it_in_its_colour(TowerType tower, string expected)
    {
        var buff = BuffManager.CsvIdToBuff(2)!;
        buff.SetTowerType(tower);
        Assert.Equal(expected, buff.GetTitle());
    }

    [Fact]
    public void The_first_two_picks_are_towers_and_open_their_buffs()
    {
        Begin();
        for (var pick = 0; pick < 2; pick++)
        {
            var towers = _manager.GetRandomBuffs();
            Assert.Equal("1 1 1", Ids(towers));
            Assert.Equal(3, towers.Select(offer => offer.GetTowerType()).Distinct().Count());
            // Picking Cannon does not take it out of the tower offers: the second round must again
            // show three different towers, and Cannon is picked once more.
            PickTower(TowerType.Cannon);
        }
        // The better buff has taken the place of the other; the late one needs a higher level.
        Assert.NotNull(_manager.FindPoolBuff(TowerType.Cannon, 10091));
        Assert.NotNull(_manager.FindPoolBuff(TowerType.Cannon, 2));
        Assert.Null(_manager.FindPoolBuff(TowerType.Cannon, 10080));
        Assert.Null(_manager.FindPoolBuff(TowerType.Cannon, 10103));
        Assert.Null(_manager.FindPoolBuff(TowerType.Arrow, 3));
        Assert.Equal(3, _manager.GetRandomBuffs().Distinct().Count());
    }

    [Fact]
    public void Offers_follow_the_weights_and_the_limits()
    {
        Begin();
        PickTower(TowerType.Cannon);
        PickTower(TowerType.Cannon);
        var once = _manager.FindPoolBuff(TowerType.Cannon, 10091)!;
        // Against weights of 10, a million makes this buff all but certain to be offered. That it
        // then stays away for twenty rounds is due to its limit of one pick, not to luck.
        once.SetWeight(1_000_000);
        Assert.Contains(once, _manager.GetRandomBuffs());
        Pick(once);
        for (var i = 0; i < 20; i++)
        {
            Assert.DoesNotContain(once, _manager.GetRandomBuffs());
        }
    }

    [Fact]
    public void A_picked_buff_works_on_towers_that_stand_and_on_later_ones()
    {
        Begin();
        // Both towers stand before the picks, so the buffs must reach units that already exist.
        var cannon = TestUnit.Tower(attack: 10, TowerType.Cannon);
        var arrow = TestUnit.Tower(attack: 10, TowerType.Arrow);
        PickTower(TowerType.Cannon);
        Pick(_manager.FindPoolBuff(TowerType.Cannon, 2));
        Pick(_manager.FindPoolBuff(TowerType.Cannon, 2));
        // Two picks of 20% add up before they are applied: 10 * 1.4 = 14, not 10 * 1.2 * 1.2 =
        // 14.4.
        Assert.Equal("14 10", $"{cannon.Attack} {arrow.Attack}");

        var later = TestUnit.Tower(attack: 10, TowerType.Cannon);
        // A later tower gets nothing by itself; whoever builds it has to add the buffs from this
        // list.
        _manager.GetApplyBuff(TowerType.Cannon).ForEach(later.AddBuff);
        Assert.Equal(cannon.Attack, later.Attack);
        Assert.Empty(_manager.GetApplyBuff(TowerType.Arrow));
        // Row 2 was picked twice and is listed once.
        Assert.Equal("1 2", Ids(_manager.GetSelectBuff()));
    }

    [Fact]
    public void Buffs_of_a_resource_stage_count_once_for_each_pick()
    {
        Begin(stage: 1001);
        // In this stage the buff is in the pool at once, without a tower picked first.
        Pick(_manager.FindPoolBuff(TowerType.GoldSummoner, 10230));
        Assert.Equal("10230", Ids(_manager.GetSelectBuff()));
    }

    [Fact]
    public void An_elites_basket_has_its_price()
    {
        Begin();
        var basket = _manager.GetBossRewardBuffs()!;
        Assert.Equal("1 1 1 102", Ids(basket));
        // The three towers are activated without OnSelectBuff, which is why they do not use up the
        // first picks.
        basket[..3].ForEach(_manager.ActivateEffectBuff);
        // The rank has to be set before the buff is added, since enemy buffs are looked up by
        // rank.
        basket[3].SetEnemyType(EnemyType.Elite);
        _manager.AddEnemyBuff(basket[3]);
        Assert.Equal("102", Ids(_manager.GetEnemyApplyBuff(EnemyType.Elite)));
        Assert.Empty(_manager.GetEnemyApplyBuff(EnemyType.Boss));
        // Whoever has only a copy can take it away as well.
        _manager.RemoveEnemyBuff(BuffManager.CopyBuffStatic(basket[3])!);
        Assert.Empty(_manager.GetEnemyApplyBuff(EnemyType.Elite));
        // Gifts are no picks: towers are still offered.
        Assert.True(_manager.IsInitialAddTowerBuffSelect());
    }

    [Fact]
    public void Cursed_maps_bring_a_card_every_fourth_wave_until_the_battle_ends()
    {
        List<int> waves = [];
        var wave = 0;
        // The listener notes the wave in which a card comes, so the loop below uses this variable
        // and not one of its own.
        EventManager.addEvent<int>(EventName.Game_Debuff_Card_Granted, _ => waves.Add(wave));
        // Of the stages in the table, only 2 has a curse, row 21001.
        Begin(stage: 2);
        for (wave = 1; wave < 12; wave++)
        {
            EventManager.sendEvent(EventName.Game_Level_Wave_Start, wave, 20);
        }
        Assert.Equal([5, 9], waves);
        _manager.Destroy();
        // After 5 and 9, the next card would be due in wave 13, so the silence here is the work of
        // Destroy.
        wave = 13;
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, wave, 20);
        Assert.Equal([5, 9], waves);
    }
}

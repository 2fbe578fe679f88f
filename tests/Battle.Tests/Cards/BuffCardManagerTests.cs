/*
 * Checks how BuffCardManager hands out, shows and gives up cards, driven by the events the game
 * sends. The constructor loads two small tables with two curse cards and one summoning row, then
 * records the cards shown and removed in lists that the tests compare.
 */
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class BuffCardManagerTests
{
    private const int Demotion = (int)ActiveItemID.TowerDemotionDebuffCard;
    private const int Copying = (int)ActiveItemID.CopyCurseDebuffCard;
    private const int Summoner = 50007;

    private readonly List<int> _shown = [];
    private readonly List<string> _removed = [];
    private readonly BuffCardManager _cards;

    public BuffCardManagerTests()
    {
        StaticServices.Reset();
        TestTables.Load(
            ("CsvBuff", $"ID,TowerType\nint,int\n{Demotion},0\n{Copying},0\n{Summoner},800\n"),
            ("CsvActiveItem", $"ID,IsDebuffCard\nint,bool\n{Demotion},true\n{Copying},true\n"));
        // Fetched after the reset and once the tables are loaded.
        _cards = BuffCardManager.Instance;
        _cards.Init();
        EventManager.addEvent<int>(EventName.Ui_CardScrollView_ShowCard, _shown.Add);
        EventManager.addEvent<int, int, int>(EventName.Buff_RemoveCard, (tower, item, card) => _removed.Add($"{tower} {item} {card}"));
    }

    private static void Grant(int id) => EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, id);

    [Fact]
    public void Each_card_is_held_until_it_is_played()
    {
        Grant(Demotion);
        Grant(Demotion);
        // No table has this row, so no card is shown and no number used up.
        Grant(4711);
        Assert.Equal([1, 2], _shown);
        EventManager.sendEvent(EventName.Ui_CardScrollView_UseCard, 1);
        // No card has the number 0; card 2 must survive this.
        EventManager.sendEvent(EventName.Ui_CardScrollView_UseCard, 0);
        Assert.Null(_cards.GetCard(1));
        Assert.Equal(Demotion, (int)_cards.GetCard(2)!.CsvID);
    }

    [Fact]
    public void Cards_can_be_taken_away()
    {
        Grant(Demotion);
        Grant(Summoner);
        Assert.Equal(0, _cards.RemoveRandomCards(0));
        // Asking for more than are held takes them all and returns how many went.
        Assert.Equal(2, _cards.RemoveRandomCards(5));
        // The summoner goes out as a tower, 800 + 1, without an item. The order of removal is
        // random, so the longer text is sorted first.
        Assert.Equal([$"0 {Demotion} 1", "801 0 2"], _removed.OrderBy(card => card.Length > 8 ? 0 : 1));
    }

    [Fact]
    public void The_card_that_copies_is_never_copied()
    {
        Grant(Copying);
        Assert.False(_cards.TryGetRandomCopyableDebuffCardBuffId(out var copied));
        Assert.Equal(0, copied);
        Grant(Summoner);
        // Only one candidate is left, which makes the random pick certain.
        Assert.True(_cards.TryGetRandomCopyableDebuffCardBuffId(out copied));
        Assert.Equal(Summoner, copied);
    }
}

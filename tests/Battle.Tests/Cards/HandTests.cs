/*
 * Follows the cards in the player's hand from the events that bring them to the moment they are
 * played, changed or run out. Tests send events through the EventManager and compare the whole
 * hand as one line of text from Cards, in which order and stack sizes both count. The constructor
 * starts a quiet run with a fixed seed and collects each request to interrupt a drag, so tests can
 * count how often the hand made one.
 */
using Game;

namespace Battle.Tests;

/// <summary>What comes into the hand, where it lies, and what boosts and curses make of it.</summary>
public sealed class HandTests
{
    private readonly Field m_field = new(Field.Quiet);
    private readonly List<string> m_interruptions = [];

    public HandTests()
    {
        m_field.Run.Begin(Field.Stage, seed: 1);
        EventManager.addEvent<string>(EventName.System_InterruptibleDrag, m_interruptions.Add);
    }

    /// <summary>
    /// Read from the GameManager each time, so it is the hand of the run the constructor began.
    /// </summary>
    private static Hand Hand => GameManager.Instance.Hand;

    // Each stack as its kind, level or item, and how many there are.
    private static string Cards => string.Join(" ", Hand.Cards.Select(static card =>
        (card is TowerCard tower ? $"{tower.Type}{tower.Level}" : ((ItemCard)card).Item.ToString()) + (card.Count > 1 ? $"x{card.Count}" : "")));

    private static void Add(params ReadOnlySpan<(TowerType Type, int Level)> towers)
    {
        foreach (var (type, level) in towers)
        {
            EventManager.sendEvent(EventName.Buff_AddTower, TowerManager.GetTowerID(type, level));
        }
    }

    [Fact]
    public void Like_cards_lie_in_stacks_and_all_in_a_fixed_order()
    {
        // The curse and the spade come first but end up last, behind all towers.
        EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, (int)ActiveItemID.DestroyTowerDebuffCard);
        EventManager.sendEvent(EventName.Game_Add_Active_Shovel);
        Add((TowerType.AttackReducer, 1), (TowerType.Cake, 2), (TowerType.Arrow, 2), (TowerType.Cannon, 1), (TowerType.Cake, 1), (TowerType.Arrow, 1));
        Add((TowerType.Arrow, 2));
        // Neither arrival nor level alone sets the order: Arrow2 came before Arrow1 and lies
        // behind it, while Cake2 stays ahead of Cake1.
        Assert.Equal("Arrow1 Arrow2x2 Cannon1 Cake2 Cake1 AttackReducer1 Shovel DestroyTowerDebuffCard", Cards);

        // A kind that was there before comes back to its place.
        EventManager.sendEvent(EventName.Buff_RemoveCard, TowerManager.GetTowerID(TowerType.Arrow, 1), 0, 0);
        // One event takes one card, so the stack of two needs it twice.
        EventManager.sendEvent(EventName.Buff_RemoveCard, TowerManager.GetTowerID(TowerType.Arrow, 2), 0, 0);
        EventManager.sendEvent(EventName.Buff_RemoveCard, TowerManager.GetTowerID(TowerType.Arrow, 2), 0, 0);
        Assert.StartsWith("Cannon1 Cake2", Cards);
        Add((TowerType.Arrow, 3));
        Assert.StartsWith("Arrow3 Cannon1 Cake2", Cards);
    }

    /// <summary>
    /// Positive ids name a tower or an item, and most negative ones leave the choice to chance,
    /// with the possible results parted by bars. For -7 the hand stays empty, which matches because
    /// splitting an empty text yields one empty text.
    /// </summary>
    [Theory]
    [InlineData((int)TowerType.Arrow, "Arrow1")]
    [InlineData((int)TowerType.AttackReducer, "AttackReducer1")]
    [InlineData((int)ActiveItemID.Bomb, "Bomb")]
    [InlineData(-4, "Pickaxe|Shovel")]
    [InlineData(-3, "Pickaxe|Shovel")]
    [InlineData(-2, "Cannon1|Arrow1|SpikeWall1|Flamethrowing1|Warrior1")]
    [InlineData(-7, "")]
    public void A_boost_names_a_card_or_leaves_it_to_luck(int id, string expected)
    {
        EventManager.sendEvent(EventName.Buff_AddCard, id);
        Assert.Contains(Cards, expected.Split('|'));
    }

    [Fact]
    public void Towers_and_tools_come_by_events_of_their_own_too()
    {
        EventManager.sendEvent(EventName.Buff_Extra_Tower, TowerType.Arrow);
        EventManager.sendEvent(EventName.Game_Add_Active_Add_Tower);
        Assert.Equal("Arrow1 AddTower", Cards);
    }

    [Fact]
    public void No_more_than_ten_spades_fit_into_the_hand_and_pickaxes_can_become_spades()
    {
        for (var i = 0; i < 12; i++)
        {
            EventManager.sendEvent(EventName.Game_Add_Active_Shovel);
        }
        // The last two of the twelve are lost, not kept for later.
        Assert.Equal("Shovelx10", Cards);
        for (var i = 0; i < 8; i++)
        {
            EventManager.sendEvent(EventName.Buff_RemoveCard, 0, (int)ActiveItemID.Shovel, 0);
        }
        // Two spades are left after the eight removals; with two pickaxes turned into spades that
        // makes four. A second event finds no pickaxe and changes nothing.
        EventManager.sendEvent(EventName.Game_Add_Active_Pickaxe);
        EventManager.sendEvent(EventName.Game_Add_Active_Pickaxe);
        EventManager.sendEvent(EventName.Game_Active_Pickaxe_Up_Shovel);
        Assert.Equal("Shovelx4", Cards);
        EventManager.sendEvent(EventName.Game_Active_Pickaxe_Up_Shovel);
        Assert.Equal("Shovelx4", Cards);
    }

    [Fact]
    public void Boosts_turn_cards_into_others_of_their_level_or_raise_all_of_a_kind()
    {
        Add((TowerType.Arrow, 2), (TowerType.Arrow, 2), (TowerType.AttackReducer, 1));
        EventManager.sendEvent(EventName.Buff_ReplaceTowerCards, 1);
        // One of the two arrows becomes another kind of level 2, and the kind drawn decides on
        // which side of the arrow it lies.
        Assert.Matches("^(Arrow2 .+2|.+2 Arrow2) AttackReducer1$", Cards);
        // Asks for more cards than there are: the number of cards stays 3 and AttackReducer1 is
        // spared again.
        EventManager.sendEvent(EventName.Buff_ReplaceTowerCards, 9);
        Assert.Equal(3, Hand.Cards.Sum(static card => card.Count));
        Assert.EndsWith("AttackReducer1", Cards);
        Assert.Equal(2, m_interruptions.Count);

        Hand.Clear();
        Add((TowerType.Cannon, 2), (TowerType.Cannon, 4), (TowerType.Cannon, 5));
        bool? isTold = null;
        EventManager.sendEvent(EventName.Buff_UpgradeTowerCards, 1, 2, (Action<bool>)(changed => isTold = changed));
        // Two levels up, but no higher than 5: 2 becomes 4, 4 becomes 5, and 5 stays.
        Assert.Equal("Cannon4 Cannon5x2", Cards);
        Assert.True(isTold);
        Hand.Clear();
        Add((TowerType.Cannon, 5), (TowerType.AttackReducer, 1));
        EventManager.sendEvent(EventName.Buff_UpgradeTowerCards, 1, 2, (Action<bool>)(changed => isTold = changed));
        // Nothing could be raised, so the callback gets false and no drag is interrupted: the
        // count below grows only by the first upgrade.
        Assert.False(isTold);
        Assert.Equal(3, m_interruptions.Count);
    }

    [Fact]
    public void A_card_with_a_time_leaves_by_itself_but_not_in_a_pause()
    {
        Hand.AddActiveItem(ActiveItemID.Bomb, [10], duration: 3);
        Hand.AddActiveItem(ActiveItemID.Bomb, [10], duration: 5);
        // Cards with a time of their own don't stack, as each has to leave by itself.
        Assert.Equal("Bomb Bomb", Cards);
        GlobalData.Instance.Pause(this);
        m_field.Run.Play(4);
        Assert.Equal("Bomb Bomb", Cards);
        GlobalData.Instance.Resume(this);
        // Four seconds pass for the cards, enough for the first and not for the second. Had the
        // pause counted, eight would have removed both.
        m_field.Run.Play(4);
        Assert.Equal("Bomb", Cards);
        Assert.Single(m_interruptions);
    }

    [Fact]
    public void Screens_hear_once_a_frame_that_tower_cards_have_come()
    {
        var told = 0;
        EventManager.addEvent(EventName.Buff_TowerCardsChanged, () => told++);
        Add((TowerType.Arrow, 1), (TowerType.Arrow, 1), (TowerType.Cannon, 1));
        // Nothing is told while the cards come in; the three are reported together once the run
        // plays on.
        Assert.Equal(0, told);
        m_field.Run.Play(0.1);
        Assert.Equal(1, told);
    }

    [Fact]
    public void Playing_a_curse_card_takes_its_curse_away_and_the_oldest_goes_first()
    {
        EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, (int)ActiveItemID.TowerDemotionDebuffCard);
        EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, (int)ActiveItemID.TowerDemotionDebuffCard);
        var card = Assert.IsType<ItemCard>(Assert.Single(Hand.Cards));
        // CardIDs runs from oldest to newest, the order in which the cards are played.
        var (oldest, newest) = (card.CardIDs[0], card.CardIDs[1]);
        Assert.True(Hand.TryPlay(card, default));
        Assert.Equal([newest], card.CardIDs);
        Assert.Null(BuffCardManager.Instance.GetCard(oldest));
        Assert.NotNull(BuffCardManager.Instance.GetCard(newest));
    }

    /// <summary>
    /// The highest place plus one counts, so a gap such as the missing {1} is included. A text that
    /// needs more than the most allowed gives 0, not the limit: {5} needs six, too many for 4 but
    /// fine for 6.
    /// </summary>
    [Theory]
    [InlineData("{0} and {2}", 3)]
    [InlineData("only {3}", 4)]
    [InlineData("only {5}", 0)]
    [InlineData("only {5}", 6, 6)]
    [InlineData("none", 0)]
    [InlineData(null, 0)]
    public void A_card_has_as_many_values_as_its_description_leaves_places_for(string? text, int count, int most = 4) =>
        Assert.Equal(count, Hand.GetFormatParamCount(text, most));
}

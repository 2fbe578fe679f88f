/*
 * Weighs moves by one measure, the gain that Lanes works out for guards, each a tower row with a
 * place and a power. Look hands the standing towers to Lanes and has to run before any gain is
 * asked for, so Choose and PlayCard both begin with it. PlayCard builds or merges the strongest
 * tower card, and turns to items only when that fails. FindPlaces leaves its sorted answer in the
 * shared list _places, which its callers read at once. A derived bot can change the gains of
 * places through AddDetours.
 */
using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Desktop.Bots;

/// <summary>
/// Covers the lanes, makes towers stronger where good places are taken, picks what fits the towers that stand, and leads the hero.
/// </summary>
internal class FairBot : Bot
{
    // What a level adds to a tower's attack, and an average boost to those whom it is for.
    private const float LevelPart = 0.5f;
    private const float BoostPart = 0.4f;

    // A card is worth the same whatever is on it, but for its size and rarity.
    private const float CellWorth = 10;
    private const int CellsOfAny = 4;
    private const float RarityPart = 0.2f;

    // Towers that only help others, or the hero. Some bring cards instead, which counts as such a small gain.
    private const float HelpPart = 0.2f;
    private const float HelperReach = 3.5f;
    private const float SmallGain = 0.08f;

    /// <summary>
    /// Only this many of the best places go on to AddDetours.
    /// </summary>
    private const int PlacesToTry = 80;
    /// <summary>
    /// Below this number of living monsters debuff cards are played; from it on, items that are
    /// aimed at a crowd.
    /// </summary>
    private const int QuietBoard = 6;

    private readonly HeroPilot _pilot;
    /// <summary>
    /// Overwritten by each FindPlaces, so it holds the places for the row asked about last.
    /// </summary>
    private readonly List<(float Gain, Vector2 Centre)> _places = [];

    /// <summary>
    /// The pilot draws from the bot's own dice, so one seed settles both, and an extra draw in
    /// either shifts the other's luck.
    /// </summary>
    public FairBot(int seed)
        : base(seed) => _pilot = new HeroPilot(Dice);

    protected Lanes Lanes { get; } = new();

    public override BuffBase Choose(List<BuffBase> offer)
    {
        var towers = Look();
        // The first of equal offers wins.
        return offer.MaxBy(other => GainOf(other, towers))!;
    }

    protected override void Steer() => _pilot.Steer();

    protected override void PlayCard(Hand hand)
    {
        var towers = Look();
        var cards = hand.Cards.OfType<TowerCard>().Where(static card => card.Group != HandCardGroup.DebuffTower);
        // Towers without an attack have power 0, so they are played only when no stronger card is
        // in the hand.
        if (cards.MaxBy(static card => PowerOf(card.Row)) is { } strongest && PlayTower(hand, strongest, towers))
        {
            return;
        }
        foreach (var card in hand.Cards)
        {
            if (card is ItemCard item && TryItem(hand, item, towers))
            {
                return;
            }
        }
    }

    /// <summary>Adds to the gain of each place what a tower gains there by standing in the way.</summary>
    protected virtual void AddDetours(List<(float Gain, Vector2 Centre)> places, CsvTower row, float power)
    {
    }

    // Who reaches far strikes each monster for longer, so he does less in a second.
    private static float PowerOf(CsvTower row)
    {
        if (row.Attack == 0)
        {
            return 0;
        }
        var rarity = CsvConfigManager.GetConfig<CsvItem>(ItemIds.OfTower((TowerType)row.TowerType))?.RarityType ?? 1;
        var worth = CellWorth * (CellsOfAny + row.Size.X * row.Size.Y) * (1 + RarityPart * (rarity - 1));
        // Attack counts only as zero or not. A 2 by 2 tower of rarity 1 and range 4 has 10 * (4 +
        // 4) / 4 = 20 at level 1, and 20 * (1 + 0.5 * 2) = 40 at level 3. Rarity 3 would multiply
        // this by 1.4.
        return worth / row.AttackRange * (1 + LevelPart * (row.Level - 1));
    }

    private static Guard GuardOf(TowerBase tower)
    {
        var row = TowerManager.Instance.GetTowerLevelConfig(tower.m_towerType, tower.m_towerLevel)!;
        return new Guard(row, tower.Object.WorldPosition, PowerOf(row));
    }

    private List<TowerBase> Look()
    {
        var towers = Mine();
        Lanes.Refresh(GameData.Instance.CurGameStage, towers.Select(GuardOf));
        return towers;
    }

    private float GainOf(BuffBase offer, List<TowerBase> towers)
    {
        var type = offer.GetTowerType();
        if (type == TowerType.Empty)
        {
            return offer.TargetType == BuffTargetType.Role ? Lanes.GainOfHero(BoostPart) : SmallGain;
        }
        var row = CsvConfigManager.GetConfig((int)type, 1)!;
        if (offer.CsvID != BuffCSVID.AddTower)
        {
            var meant = towers.FindAll(tower => tower.m_towerType == type);
            // A boost is measured by the towers of its kind that already stand. For helpers it is
            // 0.4 of the help they give, which is 0 when there are none.
            return row.Attack == 0 ? BoostPart * meant.Sum(tower => GainOfHelp(type, tower.Object.WorldPosition, towers)) : GainOfBoost(meant, BoostPart);
        }
        FindPlaces(row, towers);
        // A new tower is worth the better of its two uses, merging or the best free place. Without
        // either it is worth 0.
        return Math.Max(BestMerge(row, towers).Gain, _places.Count == 0 ? 0 : _places[0].Gain);
    }

    /// <summary>
    /// The help depends on the kind: Pill counts for the hero, Mine as a fixed small gain, and
    /// others as a fifth more power for the towers within reach of the centre.
    /// </summary>
    private float GainOfHelp(TowerType type, Vector2 centre, List<TowerBase> towers) => type switch
    {
        TowerType.Pill => Lanes.GainOfHero(HelpPart),
        TowerType.Mine => SmallGain,
        _ => SmallGain + GainOfBoost(towers.FindAll(tower => Vector2.Distance(tower.Object.WorldPosition, centre) < HelperReach), HelpPart),
    };

    /// <summary>
    /// Counts a boost as extra guards at the same places, each with the given part of the tower's
    /// power.
    /// </summary>
    private float GainOfBoost(List<TowerBase> towers, float part) =>
        Lanes.Gain([.. towers.Select(GuardOf).Select(guard => guard with { Power = guard.Power * part })]);

    private bool PlayTower(Hand hand, TowerCard card, List<TowerBase> towers)
    {
        // A merge counts as an extra guard where the tower stands, with half the card's power for
        // each level of the card.
        var merge = BestMerge(card.Row, towers);
        FindPlaces(card.Row, towers);
        foreach (var (gain, centre) in _places)
        {
            // Places are sorted, so once one is worse than the merge, the rest are too. On equal
            // gain the card is built.
            if (gain < merge.Gain)
            {
                break;
            }
            TowerPlace place = new(card.Type, card.Size);
            place.MoveTo(centre);
            if (place.Result == DropResult.Build)
            {
                hand.Play(card, place);
                return true;
            }
        }
        // With no tower to merge with, the gain is 0 and the empty place beside it is not used.
        return merge.Gain > 0 && hand.TryPlay(card, merge.Place);
    }

    // The tower that gains most by the card's levels.
    private (float Gain, Vector2 Place) BestMerge(CsvTower card, List<TowerBase> towers) => towers
        .Where(tower => tower.m_towerType == (TowerType)card.TowerType && !tower.IsLevelMax())
        .Select(GuardOf)
        .Select(guard => (card.Attack == 0 ? SmallGain : Lanes.Gain(guard with { Power = PowerOf(card) * LevelPart * card.Level }), guard.Place))
        .DefaultIfEmpty().MaxBy(static choice => choice.Item1);

    // The best ones first.
    private void FindPlaces(CsvTower row, List<TowerBase> towers)
    {
        (int X, int Y) size = ((int)row.Size.X, (int)row.Size.Y);
        // Cleared before the map is asked, so that without a build area the list is empty and not
        // left from another row.
        _places.Clear();
        var map = TileMapHelper.Instance;
        if (!map.TryGetBuildAreaBounds(out var min, out var max))
        {
            return;
        }
        // The last corner is where the tower just fits: with rows 0 to 9 and a height of 2, it is
        // 8.
        for (var y = min.Y; y <= max.Y + 1 - size.Y; y++)
        {
            for (var x = min.X; x <= max.X + 1 - size.X; x++)
            {
                if (IsFree((x, y), size))
                {
                    var centre = map.GridIndexToWorldPosition((x, y)) + new Vector2(size.X, size.Y) / 2;
                    _places.Add((GainAt(row, centre, towers), centre));
                }
            }
        }
        _places.Sort(static (one, other) => other.Gain.CompareTo(one.Gain));
        // Of 200 places, 120 are removed from index 80 on; of 30, none. The second sort is needed
        // because AddDetours may change the gains.
        _places.RemoveRange(Math.Min(PlacesToTry, _places.Count), Math.Max(0, _places.Count - PlacesToTry));
        AddDetours(_places, row, PowerOf(row));
        _places.Sort(static (one, other) => other.Gain.CompareTo(one.Gain));
    }

    private float GainAt(CsvTower row, Vector2 centre, List<TowerBase> towers)
    {
        if (row.Attack == 0)
        {
            return GainOfHelp((TowerType)row.TowerType, centre, towers);
        }
        var gain = Lanes.Gain(new Guard(row, centre, PowerOf(row)));
        return row.TowerType == (int)TowerType.ElectricGrid ? gain * ThreadPart(centre, towers) : gain;
    }

    // Spools stretch their threads in pairs, best along a lane. The first one of a pair hopes for another.
    private static float ThreadPart(Vector2 centre, List<TowerBase> towers)
    {
        var spools = towers.Count(static tower => tower.m_towerType == TowerType.ElectricGrid);
        var thread = TowerElectricGrid.GetConnectPreview(centre);
        // With an even number of spools a new one opens a pair and keeps its full gain. With an
        // odd number it keeps the share of the full thread length that it would stretch here.
        return spools % 2 == 0 ? 1 : (thread.Up + thread.Down) / Reach.ThreadLength;
    }

    private static bool IsFree((int X, int Y) corner, (int X, int Y) size)
    {
        for (var i = 0; i < size.X * size.Y; i++)
        {
            // Walks the cells row by row: with a width of 2, i = 3 is one to the right and one up
            // from the corner.
            if (!TileMapHelper.Instance.GetTileGridStruct((corner.X + i % size.X, corner.Y + i / size.X)).IsBuild())
            {
                return false;
            }
        }
        return true;
    }

    private bool TryItem(Hand hand, ItemCard card, List<TowerBase> towers)
    {
        List<MonsterBase> monsters = [];
        MonsterManager.Instance.ForEachAliveMonster(monsters.Add);
        // Orders are carried out when there is hardly anybody to hear them.
        if (card.Group == HandCardGroup.DebuffCard)
        {
            return monsters.Count < QuietBoard && hand.TryPlay(card, TileMapHelper.Instance.GetEndPointWorldCenter());
        }
        // Pickaxe and shovel go to the nearest tower to the end point that is not the player's, as
        // the minus turns the greatest worth into the shortest distance. The potion goes where
        // most towers stand close, and other items where most monsters do. When Best finds nothing
        // the card stays in the hand.
        return card.Item switch
        {
            ActiveItemID.Pickaxe or ActiveItemID.Shovel =>
                Best(TowerManager.Instance.GetAllTower().Where(static tower => !IsMine(tower)), tower => -Vector2.Distance(tower.Object.WorldPosition, TileMapHelper.Instance.GetEndPointWorldCenter())) is { } stone && hand.TryPlay(card, stone),
            ActiveItemID.MadnessPotion =>
                Best(towers, tower => towers.Count(other => Distance(tower, other) < HelperReach)) is { } crowd && hand.TryPlay(card, crowd),
            _ => monsters.Count >= QuietBoard
                && Best(monsters, monster => monsters.Count(other => Distance(monster, other) < 2)) is { } heap && hand.TryPlay(card, heap),
        };
    }

    // Obstacles and camps count among the towers too.
    private static List<TowerBase> Mine() => TowerManager.Instance.GetAllTower().FindAll(IsMine);

    /// <summary>
    /// Goes by kind: a tower counts as the player's when its type is among those in use.
    /// </summary>
    private static bool IsMine(TowerBase tower) => GameData.Instance.GetUseTowers().Contains(tower.m_towerType);

    private static float Distance(Component one, Component other) => Vector2.Distance(one.Object.WorldPosition, other.Object.WorldPosition);

    /// <summary>
    /// Gives null when there are no choices, as MaxBy does for classes, and callers test for that.
    /// </summary>
    private static Vector2? Best<T>(IEnumerable<T> choices, Func<T, float> worth)
        where T : Component => choices.MaxBy(worth)?.Object.WorldPosition;
}

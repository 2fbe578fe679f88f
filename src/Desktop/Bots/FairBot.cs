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
    // What a level adds to a tower's attack.
    private const float LevelPart = 0.5f;

    // What an average boost adds to those whom it is for, and what the hero counts among the towers.
    private const float BoostPart = 0.22f;
    private const float HeroPower = 20;
    private const float HeroReach = 8;

    // Cards without a tower, and towers that only help others, count as such a small tower.
    private const float SmallPower = 10;
    private const float HelperReach = 3.5f;

    private const int PlacesToTry = 16;
    private const int QuietBoard = 6;

    private readonly HeroPilot _pilot;
    private readonly List<(float Worth, Vector2 Centre)> _places = [];

    public FairBot(int seed)
        : base(seed) => _pilot = new HeroPilot(Dice);

    protected Lanes Lanes { get; } = new();

    public override BuffBase Choose(List<BuffBase> offer)
    {
        Lanes.Refresh(GameData.Instance.CurGameStage);
        var towers = Mine();
        return offer.MaxBy(other => Worth(other, towers))!;
    }

    protected override void Steer() => _pilot.Steer();

    protected override void PlayCard(Hand hand)
    {
        Lanes.Refresh(GameData.Instance.CurGameStage);
        var towers = Mine();
        var cards = hand.Cards.OfType<TowerCard>().Where(static card => card.Group != HandCardGroup.DebuffTower);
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

    /// <summary>What a tower is worth beyond what it sees from its place, in its own attacks.</summary>
    protected virtual float Detour(Vector2 centre, (int X, int Y) size, List<TowerBase> towers) => 0;

    protected static float PowerOf(CsvTower row) =>
        (row.Attack > 0 ? row.Attack / row.AttackInterval : SmallPower) * (1 + LevelPart * (row.Level - 1));

    protected static CsvTower RowOf(TowerBase tower) => TowerManager.Instance.GetTowerLevelConfig(tower.m_towerType, tower.m_towerLevel)!;

    // What all towers and the hero do more for each monster that walks by.
    private float Worth(BuffBase offer, List<TowerBase> towers)
    {
        var type = offer.GetTowerType();
        if (type == TowerType.Empty)
        {
            return offer.TargetType == BuffTargetType.Role ? HeroPower * HeroReach * BoostPart : SmallPower;
        }
        if (offer.CsvID != BuffCSVID.AddTower)
        {
            return towers.Where(tower => tower.m_towerType == type).Sum(tower => Seen(RowOf(tower), tower.Object.WorldPosition, towers) * PowerOf(RowOf(tower))) * BoostPart;
        }
        var row = CsvConfigManager.GetConfig((int)type, 1)!;
        FindPlaces(row, towers);
        return _places.Count == 0 ? 0 : _places[0].Worth * PowerOf(row);
    }

    private bool PlayTower(Hand hand, TowerCard card, List<TowerBase> towers)
    {
        var grown = towers.Where(tower => tower.m_towerType == card.Type && !tower.IsLevelMax())
            .Select(tower => (Worth: Seen(card.Row, tower.Object.WorldPosition, towers) * LevelPart * card.Level, tower.Object.WorldPosition))
            .DefaultIfEmpty().MaxBy(static choice => choice.Worth);
        FindPlaces(card.Row, towers);
        foreach (var (worth, centre) in _places)
        {
            if (worth < grown.Worth)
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
        return grown.Worth > 0 && hand.TryPlay(card, grown.WorldPosition);
    }

    // The best ones first.
    private void FindPlaces(CsvTower row, List<TowerBase> towers)
    {
        (int X, int Y) size = ((int)row.Size.X, (int)row.Size.Y);
        _places.Clear();
        var map = TileMapHelper.Instance;
        if (!map.TryGetBuildAreaBounds(out var min, out var max))
        {
            return;
        }
        for (var y = min.Y; y <= max.Y + 1 - size.Y; y++)
        {
            for (var x = min.X; x <= max.X + 1 - size.X; x++)
            {
                if (IsFree((x, y), size))
                {
                    var centre = map.GridIndexToWorldPosition((x, y)) + new Vector2(size.X, size.Y) / 2;
                    _places.Add((Seen(row, centre, towers), centre));
                }
            }
        }
        _places.Sort(static (one, other) => other.Worth.CompareTo(one.Worth));
        _places.RemoveRange(Math.Min(PlacesToTry, _places.Count), Math.Max(0, _places.Count - PlacesToTry));
        for (var i = 0; i < _places.Count; i++)
        {
            var (worth, centre) = _places[i];
            _places[i] = (worth + Detour(centre, size, towers) / PowerOf(row), centre);
        }
        _places.Sort(static (one, other) => other.Worth.CompareTo(one.Worth));
    }

    private float Seen(CsvTower row, Vector2 centre, List<TowerBase> towers)
    {
        if (row.Attack == 0)
        {
            return towers.Count(tower => Vector2.Distance(tower.Object.WorldPosition, centre) < HelperReach);
        }
        // Alone they do nothing.
        var isUseless = row.TowerType == (int)TowerType.ElectricGrid && towers.Exists(static tower => tower.m_towerType == TowerType.ElectricGrid)
            && !TowerElectricGrid.GetConnectPreview(centre).Any;
        return isUseless ? 0 : Lanes.SeenBy(row, centre);
    }

    private static bool IsFree((int X, int Y) corner, (int X, int Y) size)
    {
        for (var i = 0; i < size.X * size.Y; i++)
        {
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

    private static bool IsMine(TowerBase tower) => GameData.Instance.GetUseTowers().Contains(tower.m_towerType);

    private static float Distance(Component one, Component other) => Vector2.Distance(one.Object.WorldPosition, other.Object.WorldPosition);

    private static Vector2? Best<T>(IEnumerable<T> choices, Func<T, float> worth)
        where T : Component => choices.MaxBy(worth)?.Object.WorldPosition;
}

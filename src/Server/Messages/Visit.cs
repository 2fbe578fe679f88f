using MessageStruct;
using Tables;

namespace Server;

/// <summary>One message of a player: the books, the tables, and what the player is told afterwards.</summary>
internal sealed partial class Visit(Sql sql, int userId, GameContent content, Calendar calendar)
{
    private const int Reward = 1;
    private const int PaidGoods = 2;

    /// <summary>What changed outside the purse.</summary>
    private readonly List<ChangeInfo> _changes = [];
    private readonly List<Item> _onTop = [];
    private readonly List<byte[]> _pushes = [];
    private List<Item>? _gifts;
    private (float Price, MsgGrowthPack Pack)? _offer;
    private bool _isSilent;

    public Sql Sql => sql;

    public Player Player { get; } = new(sql, userId);

    public GameContent Content => content;

    public TableStore Tables => content.Tables;

    public Calendar Calendar => calendar;

    public Affixes Affixes { get; } = new(content.Tables);

    public Recovery Recovery => field ??= new Recovery(sql, userId, Player.Purse, Tables, calendar);

    /// <summary>The line on which the player speaks; nothing when his books change without him.</summary>
    public Connection? Connection { get; init; }

    /// <summary>When the client made its request, in Unix milliseconds of its own clock; 0 when it does not say.</summary>
    public long AskedAt { get; init; }

    /// <summary>The account level, which found gear has too.</summary>
    public int Level => LevelAt(Player.Purse.Count(ItemIds.Experience));

    public LanguageType Language => Connection?.Language ?? LanguageType.EN_US;

    /// <summary>The goods were paid with money: clients end their wait for the payment.</summary>
    public bool IsPaid { private get; set; }

    public int LevelAt(long experience) => Math.Max(1, Tables.Rows<CsvExp>().Count(row => row.Exp <= experience));

    /// <summary>What the server says to this player.</summary>
    public string Text(string key) => Content.Texts.Of(key, Language);

    /// <summary>Towers that cannot grow any more, so that pieces of them are of no use.</summary>
    public HashSet<int> GrownTowers() =>
        [.. Player.Towers.List().Where(tower => tower.Level >= Tables.HighestTowerLevel(tower.Tid)).Select(static tower => tower.Tid)];

    /// <summary>
    /// What comes in place of a thing: pieces of a tower that cannot grow any more become those of another one of its rarity, while there
    /// is one that can.
    /// </summary>
    public int UsefulFor(int tid)
    {
        if (ItemKind.Of(tid) != ItemType.Tower)
        {
            return tid;
        }
        var grown = GrownTowers();
        if (!grown.Contains(tid))
        {
            return tid;
        }
        var rarity = Tables.Find<CsvItem>(tid)?.RarityType;
        int[] others =
        [
            .. Tables.Rows<CsvItem>()
                .Where(item => ItemKind.Of(item.ID) == ItemType.Tower && item.RarityType == rarity && !grown.Contains(item.ID))
                .Select(static item => item.ID),
        ];
        return others.Length > 0 ? others[Random.Shared.Next(others.Length)] : tid;
    }

    public int Setting(GameFuncId id) => Tables.Setting(id);

    /// <summary>What was bought at that time, by the clock of his game, but the client never heard of it.</summary>
    public bool IsAskedAgain(long lastAskedAt) => AskedAt != 0 && AskedAt == lastAskedAt;

    /// <summary>
    /// Takes an advertisement for payment. False when the client asks once more, since it has never heard the answer: the player has what he
    /// watched it for.
    /// </summary>
    public bool TakeAdvertisement() => AskedAt == 0 || Player.Advertise(AskedAt);

    /// <summary>Opens the reward screen at the player's, even if nothing is given.</summary>
    public void ShowReward() => _gifts ??= [];

    /// <summary>Gives a list of rewards: item, count and, if it matters, rarity.</summary>
    /// <param name="onTop">Shown apart, as the gift that comes with a purchase.</param>
    public void Give(int[][] items, bool onTop = false)
    {
        foreach (var item in items)
        {
            Give(item[0], item[1], item.ElementAtOrDefault(2), onTop);
        }
    }

    /// <summary>
    /// Enters a reward in the books, in the same way as the player's client will. For equipment and statues the count is the level.
    /// </summary>
    public void Give(int tid, int count, int rarity, bool onTop = false)
    {
        tid = UsefulFor(tid);
        rarity = rarity > 0 ? rarity : Math.Max(1, Tables.Find<CsvItem>(tid)?.RarityType ?? 1);
        var gift = new Item { tid = tid, num = count, rarity = rarity };
        switch (ItemKind.Of(tid))
        {
            case ItemType.Tower:
                if (Player.Towers.AddFragments(tid, count, Tables.OfTower(tid, 1)))
                {
                    GrowthPackMessages.Offer(this, tid);
                }
                break;
            case ItemKind.Hero:
                if (Player.Heroes.AddFragments(tid, count, Tables.OfHero(tid, 1)))
                {
                    GrowthPackMessages.Offer(this, tid);
                }
                break;
            case ItemType.Statue:
                gift = gift with { buff_id = Affixes.Main(tid), statue_skill = Affixes.OfStatue(rarity), is_new = true };
                gift.id = Player.Statues.Add(new Statue
                {
                    tid = tid,
                    level = count,
                    rarity = rarity,
                    buff_id = gift.buff_id,
                    statue_skill = gift.statue_skill,
                    is_new = true,
                });
                break;
            case var _ when ItemKind.EquipmentSlot(tid) >= 0:
                gift = gift with { buff_id = Affixes.Main(tid), equip_skill = Affixes.OfEquipment(rarity), is_new = true };
                gift.id = Player.Wardrobe.Add(new Equip
                {
                    tid = tid,
                    level = count,
                    rarity = rarity,
                    buff_id = gift.buff_id,
                    equip_skill = gift.equip_skill,
                    is_new = true,
                });
                break;
            default:
                if (tid == ItemIds.SeasonBadge)
                {
                    SeasonMessages.EnterSeason(this);
                }
                Player.Purse.Add(tid, count);
                if (Tables.Find<CsvItem>(tid)?.Usable is { Length: > 0 })
                {
                    Player.Purse.Mark(tid, isNew: true);
                }
                break;
        }
        ShowReward();
        (onTop ? _onTop : _gifts!).Add(gift);
    }

    /// <summary>Gives counted things without the reward screen, for clients that show these gifts themselves.</summary>
    public void GiveQuietly(int[][] items) => Array.ForEach(items, item => Player.Purse.Add(item[0], item[1]));

    /// <summary>Tells the client about something that is not counted in the purse.</summary>
    public void Change(int category, long old, long now) => _changes.Add(new ChangeInfo { cat = category, old1 = old, new1 = now });

    /// <summary>Sends a message behind the reply, if the visit ends well.</summary>
    public void Push<T>(T record) => _pushes.Add(MessageTable.Frame(record));

    /// <summary>Lets an offer open at the player's. Of several the best one does; the others wait in his list.</summary>
    public void Present(CsvShop row, MsgGrowthPack pack)
    {
        if (_offer is not { } best || row.CommdityPrice > best.Price)
        {
            _offer = (row.CommdityPrice, pack);
        }
    }

    /// <summary>The reply itself tells of all counts and rewards.</summary>
    public void ShowNothing() => _isSilent = true;

    /// <summary>What the player's client has to know beside the reply: new counts and rewards first.</summary>
    public List<byte[]> News()
    {
        Settle();
        List<ChangeInfo> changes = [.. Player.Purse.Changes, .. _changes];
        if (_isSilent || (changes.Count == 0 && _gifts is null))
        {
            return _pushes;
        }
        var news = new S_To_C_2001
        {
            item_flag = IsPaid ? PaidGoods : _gifts is null ? 0 : Reward,
            change = changes,
            item = _gifts,
            extra_item = _onTop.Count > 0 ? _onTop : null,
            stamina_next_recover_at = Recovery.StaminaAt,
            sweep_next_recover_at = Recovery.SweepPointAt,
        };
        return [MessageTable.Frame(news), .. _pushes];
    }
}

using MessageStruct;
using Tables;

namespace Server;

/// <summary>One message of a player: the books, the tables, and what the player is told afterwards.</summary>
internal sealed class Visit(Sql sql, int userId, GameContent content)
{
    private const int Reward = 1;

    private List<Item>? _gifts;

    public Sql Sql => sql;

    public Player Player { get; } = new(sql, userId);

    public GameContent Content => content;

    public TableStore Tables => content.Tables;

    public Affixes Affixes { get; } = new(content.Tables);

    /// <summary>Opens the reward screen at the player's, even if nothing is given.</summary>
    public void ShowReward() => _gifts ??= [];

    /// <summary>Gives a list of rewards: item, count and, if it matters, rarity.</summary>
    public void Give(int[][] items)
    {
        foreach (var item in items)
        {
            Give(item[0], item[1], item.ElementAtOrDefault(2));
        }
    }

    /// <summary>
    /// Enters a reward in the books, in the same way as the player's client will. For equipment and statues the count is the level.
    /// </summary>
    public void Give(int tid, int count, int rarity)
    {
        rarity = rarity > 0 ? rarity : Math.Max(1, Tables.Find<CsvItem>(tid)?.RarityType ?? 1);
        var gift = new Item { tid = tid, num = count, rarity = rarity };
        switch (ItemKind.Of(tid))
        {
            case ItemType.Tower:
                Player.Towers.AddFragments(tid, count, Tables.OfTower(tid, 1));
                break;
            case ItemKind.Hero:
                Player.Heroes.AddFragments(tid, count, Tables.OfHero(tid, 1));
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
                Player.Purse.Add(tid, count);
                if (Tables.Find<CsvItem>(tid)?.Usable is { Length: > 0 })
                {
                    Player.Purse.Mark(tid, isNew: true);
                }
                break;
        }
        ShowReward();
        _gifts!.Add(gift);
    }

    /// <summary>The push that tells the player's client about new counts and rewards; nothing when there are none.</summary>
    public S_To_C_2001? News()
    {
        var changes = Player.Purse.Changes;
        if (changes.Count == 0 && _gifts is null)
        {
            return null;
        }
        return new S_To_C_2001 { item_flag = _gifts is null ? 0 : Reward, change = changes, item = _gifts };
    }
}

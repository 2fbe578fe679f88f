/*
 * Ties the separate books of one player together by handing each the same Sql and user id. Create
 * writes the starting state through those books, and Profile reads it back from them into the one
 * message that clients get. Which hero, tower, equipment and statue are in use is taken from the
 * active loadout, so both methods translate between the marks on single things and the loadout's
 * ids. Some books also remember in memory what changed, such as Purse.Changes, so a Player stands
 * for one visit.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Everything that one player owns, inside one transaction.</summary>
internal sealed class Player(Sql sql, int userId)
{
    public int UserId => userId;

    /// <summary>
    /// Held for the life of this object, since its notes of changes and payments add up in memory;
    /// a second Purse would not know of them.
    /// </summary>
    public Purse Purse { get; } = new(sql, userId);

    public Wardrobe Wardrobe { get; } = new(sql, userId);

    /// <summary>
    /// Towers and heroes share one class and differ only in the table, whose name goes straight
    /// into the SQL text.
    /// </summary>
    public Collection Towers { get; } = new(sql, userId, "tower");

    public Collection Heroes { get; } = new(sql, userId, "hero");

    public StatueShelf Statues { get; } = new(sql, userId);

    public Deeds Deeds { get; } = new(sql, userId);

    public QuestSteps QuestSteps { get; } = new(sql, userId);

    public Letters Letters { get; } = new(sql, userId);

    public Prizes Prizes { get; } = new(sql, userId);

    public AttendanceBook Attendance { get; } = new(sql, userId);

    public Loadouts Loadouts { get; } = new(sql, userId);

    public Purchases Purchases { get; } = new(sql, userId);

    public Payments Payments { get; } = new(sql, userId);

    public DailyGoods DailyGoods { get; } = new(sql, userId);

    public Benefits Benefits { get; } = new(sql, userId);

    public Chests Chests { get; } = new(sql, userId);

    public Season Season { get; } = new(sql, userId);

    public GrowthPacks GrowthPacks { get; } = new(sql, userId);

    public Campaign Campaign { get; } = new(sql, userId);

    /// <summary>Opens the books of a new player.</summary>
    public static void Create(Sql sql, int userId, in CustomUser start)
    {
        // Slot 1 is made active here, and matches the one slot that is saved as the player's own
        // at the end.
        sql.Run(
            "INSERT INTO player (user_id, name, stage, wave, state, active_loadout) VALUES (?1, ?2, ?3, ?4, ?5, 1)",
            userId,
            start.name,
            start.stage_info.stage,
            start.stage_info.wave,
            (int)Age.Unknown);

        var player = new Player(sql, userId);
        // Both lists must hold exactly five numbers, with 0 for an empty place, because
        // Loadouts.Save passes them on as SQL parameters by position.
        var loadout = new LoadoutSlotView { name = "", equip_ids = [0, 0, 0, 0, 0], tower_tids = [0, 0, 0, 0, 0] };
        // A list that is missing from the starting data counts as empty, here and in the loops
        // below.
        foreach (var item in start.item ?? [])
        {
            player.Purse.Add(item.tid, item.num);
        }
        foreach (var hero in start.hero ?? [])
        {
            player.Heroes.Save(new(hero.id, hero.level, hero.exp, hero.is_new));
            // If several heroes are marked as in use, the last one wins; if none is, hero_id keeps
            // its initial value.
            loadout.hero_id = hero.in_use == 1 ? hero.id : loadout.hero_id;
        }
        foreach (var tower in start.tower ?? [])
        {
            player.Towers.Save(new(tower.tid, tower.level, tower.exp, tower.is_new));
            if (tower.pos > 0)
            {
                // Positions count from 1 and the list from 0, so position 3 goes to index 2.
                // Position 0 means not placed; one above 5 would throw.
                loadout.tower_tids[tower.pos - 1] = tower.tid;
            }
        }
        foreach (var piece in start.equip ?? [])
        {
            var id = player.Wardrobe.Add(piece);
            if (piece.in_use == 1)
            {
                // Equipment is worn by the id that Wardrobe.Add has just returned, not by its tid
                // as towers are; the tid only decides the place.
                loadout.equip_ids[ItemKind.EquipmentSlot(piece.tid)] = id;
            }
        }
        foreach (var statue in start.statue ?? [])
        {
            var id = player.Statues.Add(statue);
            // As with equipment, the loadout refers to the id from Add, which is known only once
            // the statue is stored.
            loadout.statue_id = statue.pos == 1 ? id : loadout.statue_id;
        }
        // Writes the same line-up to slots 1, 2 and 3. Only the first is the player's own; the
        // others follow whichever slot is active until he changes them.
        for (loadout.slot_id = 1; loadout.slot_id <= Loadouts.Slots; loadout.slot_id++)
        {
            player.Loadouts.Save(loadout, isOwn: loadout.slot_id == 1);
        }
        start.ability!.ForEach(player.Learn);
    }

    /// <summary>False when he has removed his account.</summary>
    public bool Exists => sql.Number("SELECT 1 FROM player WHERE user_id = ?1", userId) is not null;

    /// <summary>He has nothing but his device to be known by.</summary>
    public bool IsGuest => sql.Number("SELECT kind FROM account WHERE user_id = ?1", userId) == LoginKind.Guest;

    public Age Age
    {
        // Needs the player's row: without one the number is null and the cast throws, so ask
        // Exists first where the account may be gone.
        get => (Age)sql.Number("SELECT state FROM player WHERE user_id = ?1", userId)!;
        set => sql.Run("UPDATE player SET state = ?2 WHERE user_id = ?1", userId, (int)value);
    }

    public void Rename(string name) => sql.Run("UPDATE player SET name = ?2 WHERE user_id = ?1", userId, name);

    /// <summary>Notes when he asked for what an advertisement has paid for, by the clock of his game. False when it was noted before.</summary>
    public bool Advertise(long askedAt) =>
        sql.Run("INSERT OR IGNORE INTO advertisement (user_id, asked_at) VALUES (?1, ?2)", userId, askedAt) > 0;

    /// <summary>How many of the hen's gifts were taken on a day, and when the next one is ready; nothing before the first look.</summary>
    public (int Day, int Taken, long Ready)? HensNest
    {
        // Reading gives null when there is no row, but null cannot be assigned: the setter unwraps
        // the value and would throw.
        get => sql.Row("SELECT day, taken, ready FROM hen WHERE user_id = ?1", row => (row.GetInt32(0), row.GetInt32(1), row.GetInt64(2)), userId);
        set => sql.Run(
            "INSERT OR REPLACE INTO hen (user_id, day, taken, ready) VALUES (?1, ?2, ?3, ?4)", userId, value!.Value.Day, value.Value.Taken, value.Value.Ready);
    }

    public List<int> Abilities() => sql.Rows("SELECT node FROM ability WHERE user_id = ?1", row => row.GetInt32(0), userId);

    /// <summary>
    /// Adds the node without looking whether it is there already; that is for the caller to know.
    /// </summary>
    public void Learn(int ability) => sql.Run("INSERT INTO ability (user_id, node) VALUES (?1, ?2)", userId, ability);

    public void Forget(int ability) => sql.Run("DELETE FROM ability WHERE user_id = ?1 AND node = ?2", userId, ability);

    /// <summary>
    /// The mark for use comes from the id passed in, not from the hero's entry, so callers give the
    /// hero_id of the active loadout.
    /// </summary>
    public List<MsgHero> HeroList(int chosen) => Heroes.List().ConvertAll(hero => new MsgHero
    {
        id = hero.Tid,
        level = hero.Level,
        exp = hero.Exp,
        in_use = hero.Tid == chosen ? 1 : 0,
        is_new = hero.IsNew,
    });

    public CustomUser Profile()
    {
        // Read once and used for both the slots and the active line-up, so the two agree within
        // one answer.
        var loadouts = Loadouts.List();
        var active = loadouts.Find(slot => slot.is_active);
        // The index throws when the player has no row, so this works only for accounts that exist.
        var name = sql.Rows("SELECT name FROM player WHERE user_id = ?1", row => row.GetString(0), userId)[0];
        // Marks of use are worked out from the active loadout. A tower at index 2 gets pos 3; one
        // that is not placed has index -1 and gets 0. The casts of both diamond counts fit, since
        // Purse.Add caps everything but experience at int.MaxValue.
        return new CustomUser
        {
            name = name,
            user_id = userId,
            red_diamond = (int)Purse.Count(ItemIds.RedDiamond),
            diamond = (int)Purse.Count(ItemIds.Diamond),
            exp = Purse.Count(ItemIds.Experience),
            stage_info = Campaign.Reached,
            reward_stage_info = Campaign.Claimed,
            resource_stage_progress = Campaign.ResourceStages(),
            challenge_stage_progress = Campaign.ChallengeStages(),
            item = Purse.List(),
            equip = Wardrobe.Bag().ConvertAll(piece => piece with { in_use = active.equip_ids!.Contains(piece.id) ? 1 : 0 }),
            scratch = Wardrobe.Captured(),
            tower = Towers.List().ConvertAll(tower => new Tower
            {
                tid = tower.Tid,
                pos = active.tower_tids!.IndexOf(tower.Tid) + 1,
                level = tower.Level,
                exp = tower.Exp,
                is_new = tower.IsNew,
            }),
            hero = HeroList(active.hero_id),
            statue = Statues.List().ConvertAll(statue => statue with { pos = statue.id == active.statue_id ? 1 : 0 }),
            loadout_slots = loadouts,
            active_loadout_slot = active.slot_id,
            ability = Abilities(),

            // Nothing of these is on offer, but clients count on every list.
            quests = [],
            circle_quests = [],
            archievement = [],
            guide_quest = [],
            daily_quest = [],
            weekly_quest = [],
            achievement = [],
            season_pass_quest = [],
            quest = [],
        };
    }
}

namespace MessageStruct;

/// <summary>One item granted by a battle or a mail.</summary>
public struct Reward
{
    public int tid;
    public long num;
    public int rarity;
    public int level;
    public int value1;

    public override readonly string ToString() =>
        $"Reward(tid={tid}, num={num}, rarity={rarity}, level={level}, value1={value1})";
}

/// <summary>The loot of one wave of a battle.</summary>
public struct Step
{
    public int id;
    public List<Reward>? reward;
}

/// <summary>An item stack, or an item as it is granted.</summary>
public struct Item
{
    /// <summary>Server id of an owned piece (equipment, statue).</summary>
    public int id;
    public int tid;

    /// <summary>The count; for equipment and statues the level of the piece.</summary>
    public int num;
    public int rarity;

    /// <summary>Base affix template of equipment and statues.</summary>
    public int buff_id;
    public List<int>? equip_skill;

    /// <summary>Added to the value of the base affix.</summary>
    public int para1;
    public int para2;
    public bool is_new;
    public List<StatueSkill>? statue_skill;
}

/// <summary>One owned piece of equipment.</summary>
public struct Equip
{
    public int id;
    public int tid;

    /// <summary>1 when worn.</summary>
    public int in_use;
    public bool is_new;
    public int level;
    public int rarity;
    public int buff_id;
    public List<int>? equip_skill;

    /// <summary>Affixes rolled by a superior reforge and not yet confirmed.</summary>
    public List<int>? preview_skill;

    /// <summary>Added to the value of the base affix.</summary>
    public int para1;
    public int para2;
}

/// <summary>One kind of tower that the player owns, or holds fragments of.</summary>
public struct Tower
{
    public int tid;

    /// <summary>Place in the line-up, counted from 1; 0 when not placed.</summary>
    public int pos;

    /// <summary>0 while only fragments are held.</summary>
    public int level;

    /// <summary>Fragments towards the next level.</summary>
    public int exp;
    public bool is_new;
}

/// <summary>One owned statue.</summary>
public struct Statue
{
    public int id;
    public int tid;

    /// <summary>1 when placed.</summary>
    public int pos;
    public bool is_new;
    public int rarity;
    public int level;
    public int buff_id;
    public List<StatueSkill>? statue_skill;

    /// <summary>Skills rolled by a superior reforge and not yet confirmed.</summary>
    public List<StatueSkill>? preview_skill;
}

/// <summary>One skill of a statue with the values that its upgrades rolled.</summary>
public struct StatueSkill
{
    public int skill_id;
    public int up_count;
    public List<float>? up_random_value;
}

/// <summary>One hero that the player owns, or holds fragments of.</summary>
public struct MsgHero
{
    public int id;

    /// <summary>0 while only fragments are held.</summary>
    public int level;

    /// <summary>Fragments towards the next level.</summary>
    public int exp;

    /// <summary>1 for the selected hero.</summary>
    public int in_use;
    public bool is_new;
}

/// <summary>Four owned statues, by server id, that make one better one.</summary>
public struct MsgStatueCraft
{
    public int main_msg_id;
    public int statue1_msg_id;
    public int statue2_msg_id;
    public int statue3_msg_id;
}

/// <summary>A treasure offered at the start of a wave; entries with <c>wave_id</c> or <c>id</c> of 0 or less are void.</summary>
public struct TreasureReward
{
    public int wave_id;
    public int id;
    public int cat;
    public List<Item>? item;
}

/// <summary>One change of a counter or an item count.</summary>
public struct ChangeInfo
{
    /// <summary>
    /// 1 red diamonds, 2 diamonds, 3 experience, 8001 no-ads time, 8002 double-experience time, 8003 speed-up time,
    /// 10001 advanced season pass (0 or 1); any other value is the id of an item whose count changed.
    /// </summary>
    public int cat;
    public long? old1;
    public string? old2;
    public long? new1;
    public string? new2;
}

/// <summary>One saved line-up of hero, equipment, statue and towers.</summary>
public struct LoadoutSlotView
{
    /// <summary>1 to 3.</summary>
    public int slot_id;
    public string? name;
    public bool unlocked;
    public bool is_active;
    public int hero_id;

    /// <summary>Server ids.</summary>
    public List<int>? equip_ids;

    /// <summary>Server id.</summary>
    public int statue_id;

    /// <summary>Item ids.</summary>
    public List<int>? tower_tids;
}

using MessageStruct;

namespace Game;

/// <summary>
/// The player's profile as the server last described it. It never talks to the server itself. Lists are shared with the message that
/// brought them; their entries are values, so a change is written back at its place or comes with a new list, and the setter tells
/// the screens.
/// </summary>
public sealed partial class UserData
{
    public string? Name { get; private set; }

    public int UserId { get; private set; }

    public int RedDiamond { get; private set; }

    public int Diamond { get; private set; }

    /// <summary>All experience since the beginning; <see cref="GetLevel"/> follows from it.</summary>
    public long Exp { get; private set; }

    /// <summary>How far the player got in the normal stages.</summary>
    public StageInfo StageInfo { get; private set; }

    /// <summary>Up to where the rewards for that were claimed.</summary>
    public StageInfo RewardStageInfo { get; private set; }

    public List<ResourceStageProgress> ResourceStageProgress { get; private set; } = [];

    public List<ChallengeStageProgress> ChallengeStageProgress { get; private set; } = [];

    public Dictionary<string, List<int>>? Quests { get; private set; }

    public Dictionary<string, List<int>>? CircleQuests { get; private set; }

    public Dictionary<string, List<int>>? Archievement { get; private set; }

    /// <summary>The bag.</summary>
    public List<Equip>? Equip { get; private set; }

    /// <summary>Captured equipment that waits in the warehouse.</summary>
    public List<Equip>? Scratch { get; private set; }

    public List<Tower>? Tower { get; private set; }

    /// <summary>What is owned by number: currencies, materials, tickets.</summary>
    public List<Item>? ItemList { get; private set; }

    public List<Statue>? Statue { get; private set; }

    public List<MsgQuest>? Quest { get; private set; }

    public List<MsgHero>? Hero { get; private set; }

    /// <summary>0 for a player without heroes.</summary>
    public int HeroInUse => Hero?.Find(static hero => hero.in_use == 1).id ?? 0;

    /// <summary>The hero of the next battle: that of the active line-up, or else the one in use.</summary>
    public int HeroToFight => TryGetActiveLoadoutSlot(out var slot) && slot.hero_id != 0 ? slot.hero_id : HeroInUse;

    public List<AtdWeekItem>? NormalAttendance { get; private set; }

    public List<AtdWeekItem>? ContinuousAttendance { get; private set; }

    public List<MsgEmail>? Email { get; private set; }

    /// <summary>0 without it, -1 for ever, else the seconds that were left when the server sent them; so are the next two.</summary>
    public long NoAds { get; private set; }

    public long DoubleExp { get; private set; }

    public long GameSpeedUp { get; private set; }

    /// <summary>The unlocked nodes of the ability tree.</summary>
    public List<int>? Ability { get; private set; }

    /// <summary>1 for players to whom the rules on playing time do not apply; 2 and 3 limit purchases.</summary>
    public int State { get; private set; }

    public List<MsgSeasonPassItem>? SeasonPassItems { get; private set; }

    public bool HasAdvencedPass { get; private set; }

    /// <summary>Unix time in microseconds, 0 or less when nothing recovers; so is the next one.</summary>
    public long StaminaNextRecoverAt { get; private set; }

    public long SweepNextRecoverAt { get; private set; }

    public void SetData(CustomUser user)
    {
        Name = user.name;
        UserId = user.user_id;
        RedDiamond = user.red_diamond;
        Diamond = user.diamond;
        Exp = user.exp;
        StageInfo = user.stage_info;
        RewardStageInfo = user.reward_stage_info;
        ResourceStageProgress = user.resource_stage_progress ?? [];
        ChallengeStageProgress = user.challenge_stage_progress ?? [];
        Quests = user.quests;
        CircleQuests = user.circle_quests;
        Archievement = user.archievement;
        Equip = user.equip;
        Scratch = user.scratch;
        Tower = user.tower;
        ItemList = user.item;
        Statue = user.statue;
        Quest = user.quest;
        Hero = user.hero;
        NormalAttendance = user.attendance_normal;
        ContinuousAttendance = user.attendance_continuous;
        Email = user.email;
        NoAds = user.no_ads;
        DoubleExp = user.double_exp;
        GameSpeedUp = user.game_speed_up;
        Ability = user.ability;
        State = user.state;
        SeasonPassItems = user.season_pass;
        HasAdvencedPass = user.has_advanced_season_pass;
        StaminaNextRecoverAt = user.stamina_next_recover_at;
        SweepNextRecoverAt = user.sweep_next_recover_at;
        LoadoutSlots = user.loadout_slots;
        ActiveLoadoutSlot = user.active_loadout_slot;
    }

    /// <summary>A blank name changes nothing.</summary>
    public void SetUsername(string? newName)
    {
        if (!string.IsNullOrWhiteSpace(newName))
        {
            Name = newName;
        }
        EventManager.sendEvent(EventName.Account_Username_Change);
    }

    /// <summary>Of anything that is counted, diamonds too.</summary>
    public int GetItemCount(int itemId) => itemId switch
    {
        ItemIds.Diamond => Diamond,
        ItemIds.RedDiamond => RedDiamond,
        _ => ItemList?.Find(item => item.tid == itemId).num ?? 0,
    };

    public void SetItemList(List<Item> items)
    {
        ItemList = items;
        EventManager.sendEvent(EventName.User_ItemList_Changed);
    }

    public void SetEquipData(List<Equip> equipment)
    {
        Equip = equipment;
        EventManager.sendEvent(EventName.User_Inventory_Equip_Data_Update);
    }

    /// <summary>Replaces the piece with the same server id, quietly.</summary>
    public void ChangeEquipData(Equip piece)
    {
        var index = Equip?.FindIndex(owned => owned.id == piece.id) ?? -1;
        if (index >= 0)
        {
            Equip![index] = piece;
        }
    }

    public void SetScratchData(List<Equip> captured)
    {
        Scratch = captured;
        EventManager.sendEvent(EventName.User_Inventory_Scratch_Data_Update);
    }

    /// <summary>Equipment and towers share their event: both stand in the bag.</summary>
    public void SetTowerData(List<Tower> towers)
    {
        Tower = towers;
        EventManager.sendEvent(EventName.User_Inventory_Equip_Data_Update);
    }

    public void SetStatueList(List<Statue> statues, bool sendEvent)
    {
        Statue = statues;
        Send(EventName.User_Inventory_Statue_Data_Update, sendEvent);
    }

    public void SetHeroData(List<MsgHero> heroes)
    {
        Hero = heroes;
        if (ZyLog.IsEnabled(LogModule.Sys))
        {
            ZyLog.Log(LogModule.Sys, MessageJson.Write(heroes));
        }
        EventManager.sendEvent(EventName.UI_HeroInfoChanged);
    }

    public void SetActiveHeroNoEvent(int heroId)
    {
        if (heroId == 0 || Hero == null)
        {
            return;
        }
        for (var i = 0; i < Hero.Count; i++)
        {
            Hero[i] = Hero[i] with { in_use = Hero[i].id == heroId ? 1 : 0 };
        }
    }

    public void SetAbilityData(List<int>? nodes)
    {
        Ability = nodes;
        EventManager.sendEvent(EventName.Ability_InfoChanged);
    }

    public void SetNormalAttendanceData(List<AtdWeekItem> days)
    {
        NormalAttendance = days;
        EventManager.sendEvent(EventName.UI_Normal_Attendance, days);
    }

    public void SetContinuousAttendanceData(List<AtdWeekItem> days)
    {
        ContinuousAttendance = days;
        EventManager.sendEvent(EventName.UI_Continuous_Attendance, days);
    }

    public void SetEmailData(List<MsgEmail> mails)
    {
        Email = mails;
        EventManager.sendEvent(EventName.Ui_Email_Update, mails);
    }

    public void SetSeasonPassItemList(List<MsgSeasonPassItem>? levels)
    {
        SeasonPassItems = levels;
        EventManager.sendEvent(EventName.UI_SeasonPass_Updata);
    }

    public void SetNextRecoverTime(long staminaNextRecoverAt, long sweepNextRecoverAt)
    {
        StaminaNextRecoverAt = staminaNextRecoverAt;
        SweepNextRecoverAt = sweepNextRecoverAt;
        EventManager.sendEvent(EventName.UI_RecoverTime_Update);
    }

    private static void Send(EventName name, bool sendEvent)
    {
        if (sendEvent)
        {
            EventManager.sendEvent(name);
        }
    }
}

using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>The whole profile of a player, as the client receives it after login.</summary>
public struct CustomUser
{
    public string? name;
    public int user_id;
    public int red_diamond;
    public int diamond;
    public long exp;
    [JsonConverter(typeof(NullAsDefault<StageInfo>))]
    public StageInfo stage_info;

    /// <summary>The position up to which the rewards for stage progress were claimed.</summary>
    [JsonConverter(typeof(NullAsDefault<StageInfo>))]
    public StageInfo reward_stage_info;
    public List<ResourceStageProgress>? resource_stage_progress;
    public List<ChallengeStageProgress>? challenge_stage_progress;
    public Dictionary<string, List<int>>? quests;
    public Dictionary<string, List<int>>? circle_quests;

    /// <summary>Spelled like this on the wire.</summary>
    public Dictionary<string, List<int>>? archievement;
    public List<Equip>? equip;

    /// <summary>Captured equipment that the player has neither taken nor discarded.</summary>
    public List<Equip>? scratch;
    public List<Tower>? tower;
    public List<Item>? item;
    public List<MsgQuest>? guide_quest;
    public List<MsgQuest>? daily_quest;
    public List<MsgQuest>? weekly_quest;
    public List<MsgQuest>? achievement;
    public List<MsgQuest>? season_pass_quest;
    public List<MsgQuest>? quest;
    public List<MsgHero>? hero;
    public List<AtdWeekItem>? attendance_normal;
    public List<AtdWeekItem>? attendance_continuous;
    public List<MsgEmail>? email;
    public List<Statue>? statue;
    public List<LoadoutSlotView>? loadout_slots;
    public int active_loadout_slot;

    /// <summary>0 none, -1 for ever, otherwise seconds left; so are the next two.</summary>
    public long no_ads;
    public long double_exp;
    public long game_speed_up;

    /// <summary>Unlocked nodes of the ability tree.</summary>
    public List<int>? ability;

    /// <summary>Anti-addiction category; 1 is free of limits.</summary>
    public int state;
    public List<MsgSeasonPassItem>? season_pass;
    public bool has_advanced_season_pass;

    /// <summary>Unix time in microseconds; 0 or less when nothing recovers. So is the next one.</summary>
    public long stamina_next_recover_at;
    public long sweep_next_recover_at;
}

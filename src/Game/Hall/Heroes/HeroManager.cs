using MessageStruct;

namespace Game;

/// <summary>Raises heroes and chooses the one who fights. The heroes themselves belong to the profile.</summary>
public sealed class HeroManager : IRedPointChecker
{
    private const int LevelUp = 1;
    private const int Use = 2;

    private const string HighestLevelKey = "e06cd244-633c-4451-a63e-4751a6588187";
    private const string TooFewPiecesKey = "6463aa95-0a0f-424e-9c74-4f2716c2c540";

    /// <summary>Hears also answers that come too late for whoever asked.</summary>
    private HeroManager()
    {
        EventManager.addEvent<S_To_C_1013>(EventName.Msg_HeroInfo, OnReceiveLevelUpRespone);
        EventManager.addEvent<S_To_C_1013>(EventName.Msg_HeroInfo, OnReceiveUseHeroRespone);
        EventManager.addEvent(EventName.UI_HeroInfoChanged, CheckRedPoint);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => CheckRedPoint());
    }

    public static HeroManager Instance => GameService<HeroManager>.Get(static () => new HeroManager());

    /// <summary>Both 0 for somebody the player has nothing of.</summary>
    public (int Level, int Exp) GetHeroLevelAndExp(int heroid) => GetHeroInfo(heroid) is var hero ? (hero.level, hero.exp) : default;

    /// <summary>All zero for somebody the player has nothing of.</summary>
    public MsgHero GetHeroInfo(int heroid) => UserManager.Current?.Hero?.Find(hero => hero.id == heroid) ?? default;

    /// <summary>The hero of the next battle; 0 for a player without heroes.</summary>
    public int GetEquipHeroID() => UserManager.Current?.HeroToFight ?? 0;

    /// <summary>True also for the first level, which wins the hero.</summary>
    public bool CanLevelUp(int heroid) =>
        GetHeroInfo(heroid) is { id: not 0 } hero && hero.level < GlobalData.Instance.maxHeroLevel
        && CsvConfigManager.GetConfig<CsvHero>(heroid) is { } row
        && hero.exp >= CsvConfigManager.GetHeroUpgradeCost(hero.level + 1, row.Rarity);

    public bool IsMaxLevel(int heroid) => GetHeroInfo(heroid).level >= GlobalData.Instance.maxHeroLevel;

    public void LevelUpHero(int heroid)
    {
        if (IsMaxLevel(heroid))
        {
            UiToast.ShowText(HighestLevelKey);
        }
        else if (!CanLevelUp(heroid))
        {
            UiToast.ShowText(TooFewPiecesKey);
        }
        else
        {
            SendMessage(new C_To_S_1013 { cat = LevelUp, hero_id = heroid }, OnReceiveLevelUpRespone);
        }
    }

    public void UseHero(int heroid) => SendMessage(new C_To_S_1013 { cat = Use, hero_id = heroid }, OnReceiveUseHeroRespone);

    public void OnReceiveLevelUpRespone(S_To_C_1013 msg)
    {
        if (msg.ret == 0)
        {
            ZyLog.Log(LogModule.Sys, $"升级失败！{msg.info}");
        }
        else if (msg.hero_info is [var raised, ..])
        {
            Replace(raised);
        }
    }

    public void OnReceiveUseHeroRespone(S_To_C_1013 msg)
    {
        if (msg is not { ret: 1, hero_info: [{ in_use: 1 } chosen, ..] } || UserManager.Current is not { } user)
        {
            return;
        }
        var isChange = user.HeroInUse != chosen.id;
        if (isChange)
        {
            user.ChooseHero(chosen.id);
            Replace(chosen);
        }
        LoadoutManager.Instance.SaveActiveLoadout(chosen.id, null);
        if (isChange)
        {
            GuideManager.Instance.NotifyGameEvent("hero_selected_second");
        }
    }

    /// <summary>The player has looked at a hero: his mark goes. Without a mark nothing is sent.</summary>
    public void CheckNewHeroRedpoint(int heroID, Action<S_To_C_1023>? callback)
    {
        if (GetHeroInfo(heroID).is_new)
        {
            InventoryManager.ClearMark(heroID, 0, callback, _ =>
            {
                if (GetHeroInfo(heroID).id == 0)
                {
                    ZyLog.LogError(LogModule.Sys, $"hero_{heroID}未拥有，检查红点失败");
                }
                Replace(GetHeroInfo(heroID) with { is_new = false });
            });
        }
    }

    /// <summary>Empty for a skill that does not exist.</summary>
    public string GetSkillDesc(int skillId) => CsvConfigManager.GetConfig<CsvSkill>(skillId)?.Desc_L ?? "";

    /// <summary>What each level adds to attack and health, in percent.</summary>
    public int GetBaseSkillValueLevelPer(int heroid) => HeroRaise.GetAttackBonus(2, HeroRaise.GetRarity(heroid));

    /// <summary>What the levels have added so far; empty for a hero of the first level.</summary>
    public string GetBaseSkillValueFinal(int heroid)
    {
        var bonus = HeroRaise.GetAttackBonus(GetHeroInfo(heroid).level, HeroRaise.GetRarity(heroid));
        return bonus == 0 ? "" : $"+{bonus}%";
    }

    public void CheckRedPoint() => RedPointManager.Instance.CheckRedPoint(RedPointType.Hero_Select_CanLevelUp);

    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        if (node.m_type != RedPointType.Hero_Select_CanLevelUp)
        {
            ZyLog.LogError(LogModule.Sys, $"[HeroManagerRedpointChecker]:无法检查{node.m_type}类型的红点");
            return 0;
        }
        return param is [int only, ..] ? Count(GetHeroInfo(only)) : UserManager.Current?.Hero?.Sum(Count) ?? 0;

        int Count(MsgHero hero) => (CanLevelUp(hero.id) ? 1 : 0) + (hero.is_new ? 1 : 0);
    }

    private static void SendMessage(C_To_S_1013 data, Action<S_To_C_1013> callback) =>
        SocketManager.Instance.SendMsg(() => data, reply =>
        {
            callback(reply);
            UiToast.ShowTrouble(reply.ret, reply.info);
        });

    /// <summary>Nothing happens for somebody the player has nothing of.</summary>
    private static void Replace(MsgHero hero)
    {
        if (UserManager.Current is { Hero: { } heroes } user && heroes.FindIndex(known => known.id == hero.id) is var index and >= 0)
        {
            heroes[index] = hero;
            user.SetHeroData(heroes);
        }
    }
}

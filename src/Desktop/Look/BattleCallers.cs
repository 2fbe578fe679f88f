/*
 * Maps the name of a popup to an action that fills it with sample contents, as a battle would. An
 * action gets the opened screen as UiBase and casts it to its own class, so key and screen must
 * belong together or the cast throws. Some contents are fixed here, while others come from the
 * managers of the running battle, such as the hero's unit.
 */
using Game;
using MessageStruct;
using Tables;

namespace Desktop.Look;

/// <summary>What a battle tells its popups when it opens them.</summary>
internal static class BattleCallers
{
    /// <summary>
    /// Passed to CsvIdToBuff as an id; the result is taken as present.
    /// </summary>
    private const int HealthOfMonsters = 101;

    /// <summary>
    /// The callbacks handed over do nothing, so pressing a button has no effect on the battle
    /// through them. UiTowerExplain2 ignores the screen it is given and goes through
    /// Explanations.Show with the first Cannon, so at least one must exist. UiExtraGains is filled
    /// twice, once with an item and once with a tower.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Action<UiBase>> All = new Dictionary<string, Action<UiBase>>
    {
        ["UiBossReward"] = static screen =>
        {
            ((UiBossReward)screen).SetData(GameManager.Instance.GetRandomBuff(), BuffManager.CsvIdToBuff(HealthOfMonsters)!, static () => { }, static () => { });
        },
        ["UiExtraGains"] = static screen =>
        {
            ((UiExtraGains)screen).SetExtraGains(Gain(CsvConfigManager.GetConfig<CsvActiveItem>((int)ActiveItemID.Pickaxe)!.Name_L), ActiveItemID.Pickaxe);
            ((UiExtraGains)screen).SetExtraGains(Gain(CsvConfigManager.GetConfig((int)TowerType.Cake, 1)!.Name_L), TowerType.Cake);
        },
        ["UiGameRevival"] = static screen =>
            ((UiGameRevival)screen).SetData(used: 1, usedByAd: 0, static () => { }, static () => { }, static () => { }),
        ["UiGameReward"] = static screen =>
        {
            ((UiGameReward)screen).SetState(true);
            ((UiGameReward)screen).SetClosing(static _ => { }, static () => true);
            ((UiGameReward)screen).SetData(
            [
                new Reward { tid = 1002, num = 50 }, new Reward { tid = 6010, num = 12 }, new Reward { tid = 2103, num = 1, rarity = 4 },
                new Reward { tid = 1010, num = 36_500 }, new Reward { tid = 7005, num = 3 }, new Reward { tid = 12003, num = 1, rarity = 3 },
            ]);
        },
        ["UiHeroInfo"] = static screen => ((UiHeroInfo)screen).SetHeroInfo(RoleManager.Instance.m_heroId, RoleManager.Instance.m_unit!),
        ["UiTowerExplain1"] = static screen => ((UiTowerExplain1)screen).SetActiveItemExplain(ActiveItemID.MadnessPotion, [30, 8]),
        ["UiTowerExplain2"] = static _ => Explanations.Show(TowerManager.Instance.GetTowers(TowerType.Cannon)[0]),
        ["UiTowerExplain3"] = static screen => ((UiTowerExplain3)screen).SetActiveItemExplain(ActiveItemID.MonsterSpeedDebuffCard, [30]),
    };

    /// <summary>
    /// Puts the name into the localized CardWon text.
    /// </summary>
    private static string Gain(string name) => LocalizedUtil.Instance.StringHelper(CommonTextKeys.CardWon, name);
}

/*
 * Opens the screens that describe items, towers, heroes, statues and abilities, fills them with
 * one table row after another and measures whether the labels have room. The constructor brings a
 * player into the hall and gives him everything, then the test switches the language and hands
 * each screen to Check. Check collects the cut texts in a shared set, which is examined only at
 * the end, so one run names all of them.
 */
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>The screens about things, towers and heroes have room for the longest words of every language.</summary>
public sealed class TextFitTests : IDisposable
{
    /// <summary>
    /// The item id that SetData gets as its first argument, the same for each tower and hero
    /// offered.
    /// </summary>
    private const int Box = 1031;

    private readonly TestPlayer _player = new();
    private readonly HashSet<string> _cut = [];

    public TextFitTests()
    {
        _player.WaitFor("UiHallMain");
        _player.Game.GiveEverything();
    }

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// The ids of the item table that pass the filter, so new rows are tested without a change
    /// here.
    /// </summary>
    private static IEnumerable<int> Items(Func<int, bool> isMeant) => CsvConfigManager.GetConfig<CsvItem>().Select(static row => row.ID).Where(isMeant);

    private static bool IsEquipment(int id) => ItemKind.EquipmentSlot(id) >= 0;

    [Theory]
    [InlineData(LanguageType.ZH_CN)]
    [InlineData(LanguageType.ZH_TW)]
    [InlineData(LanguageType.EN_US)]
    [InlineData(LanguageType.FA_IR)]
    public void Nothing_is_cut(LanguageType language)
    {
        LocalizedUtil.Instance.SwitchLanguage(language);
        // Texts of the new language are not there at once, and measuring earlier could judge the
        // old ones.
        _player.WaitUntil(static () => LocalizedUtil.Instance.IsReady, "the language");
        Check<UiInventoryTips>(UiConfig.UiInventoryTips, Items(IsEquipment), static (screen, id) => screen.ShowInventoryTips(id));
        Check<UiTowerTips>(UiConfig.UiTowerTips, Items(static id => ItemKind.Of(id) == ItemType.Tower), static (screen, id) => screen.showTowerTips(id));
        Check<UiInventory>(UiConfig.UiInventory, Items(static id => ItemKind.Of(id) == ItemKind.Hero), static (screen, id) =>
            screen.Object.GetBelow<UiEquipment>()!.SetRoleInfo(id));
        Check<UiHeroShow>(UiConfig.UiHeroShow, CsvConfigManager.GetConfig<CsvHero>().Select(static row => row.ID), static (screen, id) => screen.ShowHeroInfo(id));
        // This screen needs no row: the single 0 only makes the loop measure it once.
        Check<UiHeroSelect>(UiConfig.UiHeroSelect, [0], static (_, _) => { });
        Check<UiItemInfo>(UiConfig.UiItemInfo, Items(static _ => true), static (screen, id) => screen.ShowItem(id, 12));
        Check<UiItemInfo2>(UiConfig.UiItemInfo2, Items(UiOptionalItemHelper.IsUsableItem), static (screen, id) => screen.ShowItem(id));
        Check<UiItemOptionalEnsure>(UiConfig.UiItemOptionalEnsure, Items(static id => ItemKind.Of(id) is ItemType.Tower or ItemKind.Hero),
            static (screen, id) => screen.SetData(Box, 0, id, 0));
        Check<UiEquipmentContrast>(UiConfig.UiEquipmentContrast, Items(IsEquipment), static (screen, id) =>
            screen.Object.GetBelow<UiEquipmentContrastItem>()!.Show(new InventoryItem(id, 99, 8, 101, 0, [1004, 6160, 1009, 1012], isnew: false)));
        Check<UiInventoryStatueTips>(UiConfig.UiInventoryStatueTips, CsvConfigManager.GetConfig<CsvBaseValueTemplate>().Select(static row => row.ID), static (screen, id) =>
        {
            // Long decimals and four equal skills fill the rows of the screen with wide text.
            StatueSkill grown = new() { skill_id = id, up_count = 3, up_random_value = [12.3f, 32.1f, 31.2f] };
            // Its main value is never one that is only rolled.
            var main = CsvConfigManager.GetConfig<CsvBaseValueTemplate>(id)!.IsBase == 1 ? id : 1;
            screen.ShowStatueTips(new Statue { id = 1, tid = 12001, rarity = 8, level = 30, buff_id = main, statue_skill = [grown, grown, grown, grown] });
        });
        // Stays open beneath the ability details, which are shown on top of it for each row.
        UiManager.Instance.Show<UiAbility>(UiConfig.UiAbility);
        _player.WaitFor("UiAbility");
        Check<UiAbilityContent>(UiConfig.UiAbilityContent, CsvConfigManager.GetConfig<CsvAbilityTree>().Select(static row => row.ID),
            static (screen, id) => screen.ShowAbilityInfo(id, AbilityState.LOCK));
        Assert.Empty(_cut);
    }

    /// <summary>
    /// Shows a screen once and refills it for each id. T must be the class that belongs to the
    /// config, or the cast fails.
    /// </summary>
    private void Check<T>(UiConfigStruct config, IEnumerable<int> ids, Action<T, int> fill)
        where T : UiBase
    {
        var screens = UiManager.Instance;
        screens.Show<T>(config);
        _player.WaitUntil(() => screens.IsUiValid(config), config.name);
        // Until it has popped in.
        _player.Pass(0.5);
        var screen = (T)screens.GetUi(config)!;
        foreach (var id in ids)
        {
            fill(screen, id);
            // Fresh texts have no valid sizes until the layout is rebuilt; without this the labels
            // would be measured as the previous id left them.
            _player.World.Layout.Rebuild(screen.Object);
            // Inactive labels are left out. The entry names screen, id and text, so a failure
            // tells where to look.
            _cut.UnionWith(screen.Object.GetAllBelow<Label>(withInactive: false).Where(IsCut).Select(label => $"{config.name} {id}: {label.Text}"));
        }
        screens.Hide(config);
    }

    /// <summary>Even at the smallest size that it may take.</summary>
    private static bool IsCut(Label label)
    {
        const float LineHeight = 1.36f;
        const float Spare = 4;
        var room = label.Box!.Size;
        // The first line counts as one text size and each further one as 1.36. Three lines at size
        // 20 need (1 + 2 * 1.36) * 20 = 74.4, which is cut in a room of 70 even with the spare 4,
        // but fits in 71.
        var height = (1 + (label.LineCount - 1) * LineHeight) * label.ShownSize;
        // PreferredWidth belongs to the full size and is scaled to the shown one: 300 at size 30
        // becomes 200 at size 20. Wrapped text is judged by its height alone.
        var width = label.LineCount == 1 ? label.PreferredWidth * label.ShownSize / label.Size : 0;
        // What has no room at all is folded away.
        return label.Text.Length > 0 && room.Y > 0 && (height > room.Y + Spare || width > room.X + Spare);
    }
}

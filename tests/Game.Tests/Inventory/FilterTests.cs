/*
 * Checks the screen where the player chooses how the inventory is sorted and what it shows.
 * Listeners write down each event together with the setting at that moment, then the arrow buttons
 * are tapped in turn. The enter button closes the screen, and loading the settings again shows
 * that the choice was stored.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class FilterTests
{
    [Fact]
    public void The_chosen_order_is_told_at_once_and_survives_a_restart()
    {
        UiScene scene = new();
        List<string> told = [];
        // Noting the setting beside the event's value proves that the setting is already changed
        // when listeners are called.
        EventManager.addEvent<int>(EventName.Inventory_Filter_Sort, rule => told.Add($"sort {rule} {SettingsManager.CurrentSettings.sortRule}"));
        EventManager.addEvent<int>(EventName.Inventory_Filter_Display, rule => told.Add($"show {rule} {SettingsManager.CurrentSettings.displayRule}"));
        scene.AddTemplate(UiConfig.UiInventoryFilter, """
            <Object>
              <UiInventoryFilter mask="#mask" enterBtn="#enter" sortRuleText="#sort" leftSortRule="#less" rightSortRule="#more"
                displayRuleText="#show" leftDisplayRule="#hide" rightDisplayRule="#all"/>
              <Object name="mask" rect="0 0 10 10"/><Object name="enter" rect="300 900 100 100"/><Object name="sort"><Label/></Object><Object name="show"><Label/></Object>
              <Object name="less" rect="0 100 100 100"/><Object name="more" rect="200 100 100 100"/>
              <Object name="hide" rect="0 300 100 100"/><Object name="all" rect="200 300 100 100"/>
            </Object>
            """);
        scene.Manager.Show<UiInventoryFilter>(UiConfig.UiInventoryFilter);
        scene.Run(0.2);
        var screen = scene.Manager.GetUi(UiConfig.UiInventoryFilter)!.Object;
        foreach (var button in new[] { "less", "more", "all" })
        {
            scene.Tap(screen.Find(button)!);
            scene.Run(0.2);
        }
        // The sort rules form a ring from 0 to 3: less goes from 0 round to 3, and more goes from
        // 3 back to 0.
        Assert.Equal(["sort 3 3", "sort 0 0", "show 0 0"], told);

        scene.Tap(screen.Find("less")!);
        scene.Tap(screen.Find("enter")!);
        Assert.False(screen.ActiveSelf);
        // Reads the settings back from storage, so the 3 below cannot come merely from the object
        // in memory.
        SettingsManager.LoadSettings();
        Assert.Equal((3, 0), (SettingsManager.CurrentSettings.sortRule, SettingsManager.CurrentSettings.displayRule));
    }
}

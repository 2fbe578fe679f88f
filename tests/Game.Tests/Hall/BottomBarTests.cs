/*
 * Checks that the bottom bar and the shown page stay in step, whichever of them changes first. The
 * constructor prepares three pages and a bar with five tabs, shows the hall and then the bar, and
 * keeps the bar's node. Tests tap tabs, send a jump event or show pages directly, let the
 * animation run, and compare the marked tab and visible page through Shown.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class BottomBarTests
{
    /// <summary>
    /// Positions in the bar, counted from 0. They form the node names, such as tab0, and are also
    /// what a jump event carries.
    /// </summary>
    private const int Bag = 0;
    private const int Talents = 1;
    private const int Hall = 2;
    private const int Arena = 3;

    private readonly UiScene _scene = new();
    private readonly SceneObject _bar;

    public BottomBarTests()
    {
        foreach (var page in new[] { UiConfig.UiInventory, UiConfig.UiAbility, UiConfig.UiHallMain })
        {
            _scene.AddTemplate(page);
            _scene.Manager.Load<Page>(page);
        }
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        // These names and the paths made by List must agree, and the four lists must run in the
        // same order, as the bar matches button, icon, text and light by index.
        var tabs = string.Concat(Enumerable.Range(0, 5).Select(i => $"""
            <Object name="tab{i}" size="100 140"><Object name="icon" size="60"/><Object name="text"/><Object name="light"/></Object>
            """));
        _scene.AddTemplate(UiConfig.UiWindowBottomBar, $"""
            <Object>
              <UiWindowBottomBar comBottomActionBar="#bar"/>
              <Object name="bar" size="720 140" stick="centre bottom">
                <RowLayout controlWidth="true"/>
                <ComBottomActionBar>
                  <btns>{List("")}</btns><icons>{List("/icon")}</icons><texts>{List("/text")}</texts><light>{List("/light")}</light>
                </ComBottomActionBar>
                {tabs}
              </Object>
            </Object>
            """);
        _scene.Manager.Show<Page>(UiConfig.UiHallMain);
        _scene.Manager.Show<UiWindowBottomBar>(UiConfig.UiWindowBottomBar);
        _scene.Run(0.1);
        _bar = _scene.Manager.GetUi(UiConfig.UiWindowBottomBar)!.Object.Find("bar")!;

        static string List(string part) => string.Concat(Enumerable.Range(0, 5).Select(i => $"<Item>#bar/tab{i}{part}</Item>"));
    }

    private sealed class Page : UiBase;

    private void Tap(int tab) => _scene.Tap(_bar.Find($"tab{tab}")!);

    /// <summary>The marked tabs, whose icons have to be raised too, and the shown pages.</summary>
    private (string Tabs, string Pages) Shown()
    {
        var tabs = Enumerable.Range(0, 5).Where(i => _bar.Find($"tab{i}/light")!.ActiveSelf);
        // A raised icon is recognised by a scale above 1.05, and it must belong to the same tab as
        // the light.
        Assert.Equal(tabs, Enumerable.Range(0, 5).Where(i => _bar.Find($"tab{i}/icon")!.Scale.X > 1.05f));
        // Only the window layer is read, so neither the bar nor a toast appears among the pages.
        var pages = _scene.Manager.GetUiLayer(UiViewType.Window).Root.Children.Where(page => page.ActiveSelf)
            .Select(page => page.Get<UiBase>()!.GetUiName());
        return (string.Join(" ", tabs), string.Join(" ", pages));
    }

    [Fact]
    public void A_tap_moves_to_another_page_when_the_tab_has_risen()
    {
        Assert.Equal(("2", "UiHallMain"), Shown());
        Tap(Bag);
        _scene.Run(0.1);
        // The page changes only once the tab has risen: after 0.1 seconds the hall is still up,
        // and by 0.3 the bag has replaced it.
        Assert.True(_scene.Manager.IsUiValid(UiConfig.UiHallMain));
        _scene.Run(0.2);
        Assert.Equal(("0", "UiInventory"), Shown());
        // Tapping the tab that is already marked must neither close its page nor move the mark.
        Tap(Bag);
        _scene.Run(0.3);
        Assert.Equal(("0", "UiInventory"), Shown());
        EventManager.sendEvent(EventName.ComActionBar_Jump, Hall);
        _scene.Run(0.3);
        Assert.Equal(("2", "UiHallMain"), Shown());
    }

    [Fact]
    public void What_is_still_to_come_says_so_and_changes_nothing()
    {
        Tap(Arena);
        _scene.Run(0.3);
        Assert.True(_scene.Manager.IsUiValid(UiConfig.UiToast));
        Assert.Equal(("2", "UiHallMain"), Shown());
    }

    [Fact]
    public void Two_quick_taps_end_on_the_second_page()
    {
        Tap(Bag);
        // The second tap falls within the first one's animation, so the bag's page must never be
        // shown, not even briefly.
        _scene.Run(0.12);
        Tap(Talents);
        _scene.Run(0.5);
        Assert.Equal(("1", "UiAbility"), Shown());
        Assert.DoesNotContain("show UiInventory", _scene.Events);
    }

    [Fact]
    public void The_mark_follows_a_page_that_others_open_and_each_return_to_the_hall()
    {
        _scene.Manager.Show<Page>(UiConfig.UiAbility);
        _scene.Run(0.3);
        Assert.Equal(("1", "UiAbility"), Shown());
        // This hides the bar as well. No time runs after the return, so the mark and the icons
        // have to be set at once rather than by animation, and the talent icon must already be
        // back at its resting height of -47.
        _scene.Manager.HideAllExcept();
        _scene.Manager.Show<Page>(UiConfig.UiHallMain);
        _scene.Manager.Show<UiWindowBottomBar>(UiConfig.UiWindowBottomBar);
        Assert.Equal(("2", "UiHallMain"), Shown());
        Assert.Equal(new Vector2(0, -47), _bar.Find("tab1/icon")!.Position);
    }
}

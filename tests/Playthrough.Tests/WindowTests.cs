using Desktop;
using Desktop.Look;
using Engine;
using Game;
using Window;

namespace Playthrough.Tests;

/// <summary>What holds for whatever can lie over the game, in every screen that there is.</summary>
public sealed class WindowTests
{
    /// <summary>They ask what cannot be taken back, belong to their page and are no windows, or wait for somebody else.</summary>
    private static readonly string[] _stay =
    [
        "ComLoading", "UIPrivacyAgreement", "UiAbilityContent", "UiAdLoading", "UiBossReward", "UiExtraGains", "UiFingerHelper", "UiGameRevival",
        "UiGuideMask", "UiGuideOpening", "UiToast", "UiWaitFor", "WaitMask",
    ];

    [Fact]
    public void Nobody_presses_a_window_before_he_sees_it_and_then_Escape_closes_it()
    {
        using GameWindow window = new("Windows", (720, 1440), DisplayUse.None);
        using ScreenTour tour = new(window, (720, 1440), dataFolder: null, language: null);
        List<string> pressed = [];
        List<string> open = [];
        var windows = typeof(UiConfig).GetFields().Select(static field => (UiConfigStruct)field.GetValue(null)!)
            // Nobody is in the hall after a login.
            .Where(static screen => screen.type >= UiViewType.Pop && !screen.name.StartsWith("UiLogin", StringComparison.Ordinal));
        foreach (var screen in windows.OrderBy(static screen => screen.bundleName == AssetBundleName.Battle))
        {
            tour.Show(screen);
            // Some are explained when they first open, and then only what is pointed at can be touched.
            GuideManager.Instance.FinishGuide();
            // Some buttons come last.
            tour.Game.Pass(1);
            pressed.AddRange(PressUnseen(tour.Game, UiManager.Instance.GetUi(screen)!));
            tour.Game.Pass(1);
            PressEscape(tour.Game.World);
            tour.Game.Pass(1);
            if (UiManager.Instance.IsUiValid(screen))
            {
                open.Add(screen.name);
            }
        }
        Assert.Empty(pressed);
        Assert.Equal(_stay, open.Order(StringComparer.Ordinal));

        // With a single button it looks like a question, but has nothing else to close it.
        UiManager.Instance.HideAllExcept();
        UiTips.ShowNotice("Notice", buttonText: "");
        tour.Game.Pass(1);
        Assert.True(UiManager.Instance.IsUiValid(UiConfig.UITips));
        PressEscape(tour.Game.World);
        tour.Game.Pass(1);
        Assert.False(UiManager.Instance.IsUiValid(UiConfig.UITips));
    }

    [Fact]
    public void What_a_click_has_opened_can_be_pressed_at_once()
    {
        using TestPlayer player = new();
        player.Tap("UiHallMain:btnMenu");
        player.WaitFor("UiMenu");
        player.Pass(0.2);
        player.TapPixel(TestPlayer.PixelOf(player.WaitFor("UiMenu:btnSetting")));
        player.WaitFor("UiSetting");
    }

    /// <summary>It opens in the moment in which the player wanted to press something else.</summary>
    /// <returns>The buttons that have answered.</returns>
    private static List<string> PressUnseen(GameRun game, UiBase screen)
    {
        screen.Get<FirstGlance>()!.Begin();
        List<string> pressed = [];
        var buttons = screen.Object.GetAllBelow<Button>(withInactive: false);
        foreach (var button in buttons)
        {
            button.Clicked += () => pressed.Add(button.Object.Path);
            var pixel = TestPlayer.PixelOf(button.Object);
            game.World.Input.Post(new InputEvent(InputKind.PointerDown, 0, pixel));
            game.World.Input.Post(new InputEvent(InputKind.PointerUp, 0, pixel));
        }
        PressEscape(game.World);
        game.Pass(GameRun.Frame);
        return pressed;
    }

    private static void PressEscape(World world)
    {
        world.Input.Post(new InputEvent(InputKind.KeyDown, Key: Key.Escape));
        world.Input.Post(new InputEvent(InputKind.KeyUp, Key: Key.Escape));
    }
}

using Desktop.Look;
using Engine;
using Game;
using Window;

namespace Playthrough.Tests;

/// <summary>The Escape key closes whatever lies over the game, in every screen that there is.</summary>
public sealed class EscapeTests
{
    /// <summary>They ask what cannot be taken back, or belong to their page and are no windows.</summary>
    private static readonly string[] _stay =
        ["UIPrivacyAgreement", "UiAbilityContent", "UiBossReward", "UiExtraGains", "UiGameRevival"];

    [Fact]
    public void It_closes_every_window()
    {
        using GameWindow window = new("Escape", (720, 1440), DisplayUse.None);
        using ScreenTour tour = new(window, (720, 1440), dataFolder: null, language: null);
        List<string> open = [];
        var windows = typeof(UiConfig).GetFields().Select(static field => (UiConfigStruct)field.GetValue(null)!)
            .Where(static screen => screen.type == UiViewType.Pop || screen.actionType == UiActionType.Pop
                || screen.name == UiConfig.UiFeatureUnlock.name);
        foreach (var screen in windows.OrderBy(static screen => screen.bundleName == AssetBundleName.Battle))
        {
            tour.Show(screen);
            // Some are explained when they first open, and then only what is pointed at can be touched.
            GuideManager.Instance.FinishGuide();
            // Some buttons come last.
            tour.Game.Pass(1);
            PressEscape();
            if (UiManager.Instance.IsUiValid(screen))
            {
                open.Add(screen.name);
            }
        }
        Assert.Equal(_stay, open.Order(StringComparer.Ordinal));

        // With a single button it looks like a question, but has nothing else to close it.
        UiManager.Instance.HideAllExcept();
        UiTips.ShowNotice("Notice", buttonText: "");
        tour.Game.Pass(1);
        Assert.True(UiManager.Instance.IsUiValid(UiConfig.UITips));
        PressEscape();
        Assert.False(UiManager.Instance.IsUiValid(UiConfig.UITips));

        void PressEscape()
        {
            tour.Game.World.Input.Post(new InputEvent(InputKind.KeyDown, Key: Key.Escape));
            tour.Game.World.Input.Post(new InputEvent(InputKind.KeyUp, Key: Key.Escape));
            tour.Game.Pass(1);
        }
    }
}

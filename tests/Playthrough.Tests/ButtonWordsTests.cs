using Desktop.Look;
using Engine;
using Game;
using Window;

namespace Playthrough.Tests;

/// <summary>Whoever points at the words of a button presses it, also where they stand below its picture.</summary>
public sealed class ButtonWordsTests
{
    [Fact]
    public void Words_press_their_button()
    {
        using GameWindow window = new("Words", (720, 1440), DisplayUse.None);
        using ScreenTour tour = new(window, (720, 1440), dataFolder: null, language: null);
        HashSet<string> deaf = [];
        // The first screen of all stands by itself.
        var screens = typeof(UiConfig).GetFields().Select(static field => (UiConfigStruct)field.GetValue(null)!)
            .Where(static screen => screen.type is UiViewType.Window or UiViewType.Pop && screen.name != UiConfig.UiLoading.name);
        foreach (var config in screens.OrderBy(static screen => screen.bundleName == AssetBundleName.Battle))
        {
            tour.Show(config);
            GuideManager.Instance.FinishGuide();
            // Some buttons come last.
            tour.Game.Pass(1);
            if (UiManager.Instance.GetUi(config) is { } screen && UiManager.Instance.IsUiValid(config))
            {
                deaf.UnionWith(screen.Object.GetAllBelow<Label>(withInactive: false).Where(label => IsDeaf(label, screen)).Select(static label => label.Object.Path));
            }
        }
        Assert.True(deaf.Count == 0, string.Join('\n', deaf));
    }

    private static bool IsDeaf(Label label, UiBase screen)
    {
        if (label.Text.Length == 0 || label.Object.GetAbove<Button>() is not { } button)
        {
            return false;
        }
        // What is scrolled out of its list cannot be seen, and what another screen covers cannot be meant.
        return IsInList(label.Object) && screen.Object.World.Pointers.HitAt(TestPlayer.PixelOf(label.Object))?.Object is { } hit
            && hit.IsIn(screen.Object) && !hit.IsIn(button.Object);
    }

    private static bool IsInList(SceneObject label) => label.GetAbove<Mask>()?.Object is not { } list
        || list.Box!.Rect.Contains(list.ToLocal(label.ToWorldPoint(label.Box!.Rect.Centre)));
}

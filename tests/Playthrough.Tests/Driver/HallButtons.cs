using System.Numerics;
using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>For players who press whatever they see in the hall.</summary>
internal static class HallButtons
{
    /// <summary>They lead out of the hall, or into another language or account.</summary>
    private static readonly string[] _waysOut = ["/start", "buttons/battle", "UiAccount", "UiSetting", "UiLanguages", "UiMenu/"];

    /// <summary>All that a finger can reach now.</summary>
    public static SceneObject[] Find(World world) =>
    [
        .. from button in world.FindAll<ButtonEvent>().Cast<Component>().Concat(world.FindAll<Button>())
           where button.IsRunning && button.Box != null
           let path = button.Object.Path
           where path.EndsWith("/close", StringComparison.Ordinal) || !Array.Exists(_waysOut, path.Contains)
           where world.Pointers.HitAt(TestPlayer.PixelOf(button.Object))?.Object.IsIn(button.Object) == true
           select button.Object,
    ];

    /// <summary>A reward has no button: it closes beside what it shows.</summary>
    /// <returns>False when there is none.</returns>
    public static bool CloseReward(TestPlayer player)
    {
        if (player.Find("UiGetReward") == null && player.Find("UiGetShopReward") == null)
        {
            return false;
        }
        player.Pass(2);
        player.TapPixel(new Vector2(360, 20));
        return true;
    }
}

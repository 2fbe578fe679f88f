/*
 * Steps a world frame by frame, either for a span of time or until a condition holds. Pass and
 * Until both go through Frame, and For is Until with a screen's validity as the condition.
 */
using System.Diagnostics;
using Engine;
using Game;

namespace Bench;

/// <summary>Runs a game in real time and without drawing.</summary>
internal static class Waiting
{
    /// <summary>
    /// Checked between frames only, so one long frame can exceed it.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    public static void Frame(World world)
    {
        world.Frame(null);
        // The sleep of 16 ms keeps the pace near 60 frames a second at most.
        Thread.Sleep(16);
    }

    public static void Pass(World world, double seconds)
    {
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < seconds)
        {
            Frame(world);
        }
    }

    public static void For(World world, UiConfigStruct screen) =>
        Until(world, () => UiManager.Instance?.IsUiValid(screen) == true, screen.name);

    /// <exception cref="TimeoutException">It does not come; the message names what is there instead.</exception>
    public static void Until(World world, Func<bool> condition, string what)
    {
        var watch = Stopwatch.StartNew();
        // The condition is tested first: if it holds already, no frame runs.
        while (!condition())
        {
            if (watch.Elapsed > Patience)
            {
                var shown = world.FindAll<UiBase>().Where(static screen => screen.Object.IsActive).Select(static screen => screen.GetUiName());
                throw new TimeoutException($"Waited in vain for {what}. Shown: {string.Join(", ", shown)}.");
            }
            Frame(world);
        }
    }
}

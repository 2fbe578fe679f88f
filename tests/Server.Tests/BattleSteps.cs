/*
 * Short forms of the requests that the battle tests send again and again, as extensions of the
 * simulated player. Begin yields the battle id that Settle needs, and Fetch afterwards collects
 * what the battle has paid.
 */
using MessageStruct;

namespace Server.Tests;

/// <summary>What a client asks around a battle.</summary>
internal static class BattleSteps
{
    /// <summary>
    /// The request carries the stage twice. Both are equal unless a test sets the named one apart,
    /// to ask for a harder difficulty or for a pair that does not match.
    /// </summary>
    public static Task<S_To_C_1007> Begin(this SimulatedPlayer player, int stage, int? named = null, bool isAd = false) =>
        player.Ask(new C_To_S_1007 { id = named ?? stage, battle_stage = stage, is_ad = isAd });

    /// <summary>
    /// A step is one more than the number of beaten waves, so 1 means none. A missing treasure list
    /// is sent as an empty one.
    /// </summary>
    public static Task<S_To_C_1008> Settle(
        this SimulatedPlayer player, string? battle, int step, bool gaveUp = false, int[]? treasure = null) =>
        player.Ask(
            new C_To_S_1008 { battle_id = battle, step = step, is_give_up = gaveUp, treasure = treasure ?? [], cleared_boss_waves = [] });

    public static Task<S_To_C_1020> Fetch(this SimulatedPlayer player, bool isDouble = false) =>
        player.Ask(new C_To_S_1020 { is_double = isDouble });

    public static int Count(this in CustomUser profile, int tid) => profile.item!.Find(item => item.tid == tid).num;
}

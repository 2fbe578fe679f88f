using MessageStruct;

namespace Server;

/// <summary>Battles: they can be played, but neither cost nor pay anything yet.</summary>
internal static class BattleMessages
{
    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1007, S_To_C_1007>(1007, (_, _) => new S_To_C_1007
        {
            ret = 1,
            step = [],
            treasure = [],
            hp_factor = 1,
            battle_id = Guid.NewGuid().ToString("N"),
        });
        table.ForPlayers<C_To_S_1008, S_To_C_1008>(1008, (visit, _) =>
        {
            var reached = visit.Player.Stage();
            return new S_To_C_1008 { ret = 1, reward = [], stage = reached.stage, wave = reached.wave };
        });
        table.ForPlayers<C_To_S_1031, S_To_C_1031>(1031, (_, _) => new() { ret = 1, reward = [], resource_stage_progress = [] });
        table.ForPlayers<C_To_S_1032, S_To_C_1032>(1032, (_, _) => new() { ret = 1, reward = [], challenge_stage_progress = [] });
        table.ForPlayers<C_To_S_1020, S_To_C_1020>(1020, (visit, _) =>
        {
            // Clients wait for this before they show anything else in the hall.
            visit.ShowReward();
            return new S_To_C_1020 { ret = 1 };
        });
        table.ForPlayers<C_To_S_1019, S_To_C_1019>(1019, (_, _) => throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1021, S_To_C_1021>(1021, (_, _) => throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1038, S_To_C_1038>(1038, (_, _) => throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1063, S_To_C_1063>(1063, (_, _) => throw new Refusal("not_possible"));
    }
}

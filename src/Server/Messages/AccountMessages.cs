/*
 * Answers the messages that take a client from its first connection to its profile, and those that
 * delete an account or record a player's age. AddTo registers a handler for each with the message
 * table. Handlers for anybody get a connection and find the account from it and the message; those
 * for players get a visit. The connection carries state between them: asking for the configuration
 * marks it as just started, and the profile request leads to BattleMessages.Tidy, which reads and
 * clears that mark.
 */
using System.Text.RegularExpressions;
using MessageStruct;

namespace Server;

/// <summary>Keeping alive, the client's configuration, login, the profile, and the end of an account.</summary>
internal static partial class AccountMessages
{
    public static void AddTo(MessageTable table, Accounts accounts, Calendar calendar)
    {
        table.ForAnybody<C_To_S_1000, S_To_C_1000>((_, _, _) => new S_To_C_1000 { ret = 1 });
        table.ForAnybody<C_To_S_1028, S_To_C_1028>((connection, _, request) =>
        {
            // Matters when the profile request names no battle: a client that has just started is
            // not playing the open one, so its entry is returned.
            connection.HasJustStarted = true;
            return Configure(table, connection, request);
        });
        table.ForAnybody<C_To_S_1001, S_To_C_1001>((connection, head, request) =>
        {
            var content = table.Content;
            if (ClientVersion.IsOlder(request.client_version, content.ClientConfiguration.config.min_version))
            {
                throw new Refusal("client_too_old", LoginRet.ClientTooOld);
            }
            var reply = accounts.LogIn(connection, head, request, content.NewPlayer with { name = table.Text("new_player", connection) });
            if (reply.ret == LoginRet.Success && !request.is_register)
            {
                // A login that succeeded can still be answered otherwise: the verdict on playing
                // time replaces ret in the captured reply. Registration skips this.
                table.Change(reply.user_id, visit => reply.ret = PlayingTime.Verdict(visit));
            }
            return reply;
        });
        table.ForAnybody<C_To_S_1051, S_To_C_1051>((connection, head, _) => accounts.Delete(connection, head));
        table.ForPlayers<C_To_S_1002, S_To_C_1002>((visit, request) =>
        {
            // Goes before Profile, so that what a closed battle pays or gives back is already in
            // the answer.
            BattleMessages.Tidy(visit, request.battle_id);
            visit.ShowNothing();
            return new S_To_C_1002 { ret = 1, user = Profile(visit), server_ts = calendar.UnixSeconds };
        });

        // Sent by players whose login is not finished. Name and number are checked and forgotten.
        table.ForAnybody<C_To_S_1101, S_To_C_1101>((connection, head, request) =>
        {
            // A missing number counts as empty and fails the pattern, so AgeOf never gets null.
            if (string.IsNullOrWhiteSpace(request.id_name) || !IdCode().IsMatch(request.id_code ?? ""))
            {
                throw new Refusal("real_name_wrong");
            }
            var age = PlayingTime.AgeOf(request.id_code!, calendar.Today);
            table.Change(accounts.Recognise(connection, head), visit => visit.Player.Age = age);
            return new S_To_C_1101 { ret = 1 };
        });
    }

    private static CustomUser Profile(Visit visit)
    {
        // Comes first, because the levels and the ticket read below belong to the season entered
        // here.
        SeasonMessages.EnterSeason(visit);
        var (benefits, now) = (visit.Player.Benefits, visit.Calendar.UnixSeconds);
        return visit.Player.Profile() with
        {
            state = PlayingTime.StateForClient(visit),
            attendance_normal = AttendanceMessages.List(visit, AttendanceMessages.Daily),
            attendance_continuous = AttendanceMessages.List(visit, AttendanceMessages.Streak),
            email = LetterMessages.List(visit),
            stamina_next_recover_at = visit.Recovery.StaminaAt,
            sweep_next_recover_at = visit.Recovery.SweepPointAt,
            no_ads = benefits.Left(Benefits.NoAds, now),
            double_exp = benefits.Left(Benefits.DoubleExp, now),
            game_speed_up = benefits.Left(Benefits.GameSpeedUp, now),
            season_pass = SeasonMessages.Levels(visit),
            has_advanced_season_pass = visit.Player.Season.HasTicket,
        };
    }

    private static S_To_C_1028 Configure(MessageTable table, Connection connection, C_To_S_1028 request)
    {
        var reply = table.Content.ClientConfiguration;
        // A client that is too old still gets the configuration, with ret 2 and a text, while
        // login refuses it. The change is made to a copy, not to the shared content.
        return ClientVersion.IsOlder(request.client_version, reply.config.min_version)
            ? reply with { ret = 2, info = table.Text("client_too_old", connection) }
            : reply;
    }

    [GeneratedRegex("^[0-9Xx]{18}$")]
    private static partial Regex IdCode();
}

/*
 * Looks up a code after trimming it and putting it in capitals, notes player and code together,
 * and then hands over the items.
 */
using MessageStruct;

namespace Server;

/// <summary>Redeems gift codes, each once for every player.</summary>
internal static class GiftMessages
{
    public static void AddTo(MessageTable table, Tries tries) =>
        table.ForPlayers<C_To_S_1036, S_To_C_1036>((visit, request) =>
        {
            var subject = $"gift {visit.Player.UserId}";
            var code = (request.cdk ?? "").Trim().ToUpperInvariant();
            if (!tries.Begin(subject))
            {
                throw new Refusal("too_many_tries", ret: 4);
            }
            if (!visit.Content.GiftCodes.TryGetValue(code, out var items))
            {
                throw new Refusal("code_unknown", ret: 2);
            }
            // Comes before the check for reuse, so a known code ends the try as a success even if
            // this player has redeemed it already.
            tries.Succeeded(subject);
            // No inserted row means that this player's code was noted before.
            if (visit.Sql.Run("INSERT OR IGNORE INTO gift (user_id, code) VALUES (?1, ?2)", visit.Player.UserId, code) == 0)
            {
                throw new Refusal("code_used", ret: 3);
            }
            visit.Give(items);
            return new S_To_C_1036 { ret = 1, info = visit.Text("code_welcome") };
        });
}

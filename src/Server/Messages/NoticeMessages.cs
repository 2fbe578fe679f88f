/*
 * Answers the request for the notice board with one news group, built anew from the content's
 * notices for each request. Both texts of a notice are looked up by its name, so renaming one
 * means renaming its two text keys.
 */
using MessageStruct;

namespace Server;

/// <summary>The notice board.</summary>
internal static class NoticeMessages
{
    /// <summary>The group that clients show.</summary>
    private const int Board = 1;

    /// <summary>
    /// A notice's day begins at midnight UTC: one dated 1970-01-02 is sent with create_ts 86400.
    /// </summary>
    public static void AddTo(MessageTable table) => table.ForPlayers<C_To_S_1061, S_To_C_1061>((visit, _) => new()
    {
        ret = 1,
        news =
        [
            new MsgNews
            {
                group_name = Board,
                content = visit.Content.Notices.ConvertAll(notice => new MsgNewsData
                {
                    title = visit.Text($"notice.{notice.Name}"),
                    details = visit.Text($"notice.{notice.Name}.body"),
                    create_ts = new DateTimeOffset(notice.Date, TimeOnly.MinValue, TimeSpan.Zero).ToUnixTimeSeconds(),
                }),
            },
        ],
    });
}

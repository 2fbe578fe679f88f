using System.Text.Json.Nodes;
using MessageStruct;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>Takes in what clients report about the course of the game. Each event is kept once, for a month.</summary>
internal sealed class Reports(Database database, TimeProvider clock)
{
    private const int MostPages = 1 << 18;
    private static readonly TimeSpan _kept = TimeSpan.FromDays(30);

    /// <summary>The body is enciphered in both directions. A batch that cannot be read is refused, and the client keeps it.</summary>
    public async Task Receive(HttpContext context)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, context.RequestAborted);
        try
        {
            Keep(JsonNode.Parse(BrixLib.DecryptToString(body.ToArray()))!);
            await context.Response.Body.WriteAsync(BrixLib.EncryptString("""{"code":1}"""), context.RequestAborted);
        }
        catch (Exception error) when (error is System.Text.Json.JsonException or InvalidOperationException or FormatException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
    }

    private void Keep(JsonNode batch) => database.Do(sql =>
    {
        if (sql.Number("PRAGMA page_count") > MostPages)
        {
            throw new InvalidOperationException("There is no more room for reports.");
        }
        var now = clock.GetUtcNow();
        sql.Run("DELETE FROM report WHERE received < ?1", (now - _kept).ToUnixTimeSeconds());
        foreach (var entry in batch["events"]?.AsArray() ?? [])
        {
            sql.Run(
                "INSERT OR IGNORE INTO report VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12)",
                Text(entry, "event_id"),
                now.ToUnixTimeSeconds(),
                Text(batch["user"], "session_id"),
                Text(batch["user"], "user_id"),
                (long?)entry?["event_time"] ?? 0,
                (long?)entry?["event_seq"] ?? 0,
                Text(entry, "event_name"),
                Text(entry?["properties"], "param1"),
                Text(entry?["properties"], "param2"),
                Text(entry?["properties"], "param3"),
                Text(entry?["properties"], "param4"),
                Text(entry?["properties"], "param5"));
        }
        return 0;
    });

    private static string Text(JsonNode? node, string name) => (string?)node?[name] ?? "";
}

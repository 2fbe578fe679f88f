using System.Text.Json;
using System.Text.Json.Nodes;
using MessageStruct;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// Takes in what clients report about the course of the game. Each event is kept once, for a month, in a file that may fill up: then
/// the oldest have to go before more fit in, and the game notices nothing.
/// </summary>
internal sealed class Reports(string file, GameServerOptions options, int mostPages = 1 << 16) : IDisposable
{
    /// <summary>Twenty events, with room to spare.</summary>
    public const int LongestBatch = 1 << 18;

    private static readonly TimeSpan _kept = TimeSpan.FromDays(30);

    private readonly Lock _opening = new();

    /// <summary>Opened by the first batch, so that no start waits for it.</summary>
    private Database? _database;

    /// <summary>The body is enciphered in both directions. A batch that is refused stays with the client.</summary>
    public async Task Receive(HttpContext context)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, context.RequestAborted);
        try
        {
            Keep(JsonNode.Parse(BrixLib.DecryptToString(body.ToArray())) ?? throw new FormatException());
            await context.Response.Body.WriteAsync(BrixLib.EncryptString("""{"code":1}"""), context.RequestAborted);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or ArgumentException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
        catch (Exception error) when (error is SqliteException or IOException)
        {
            options.Log.Error($"Reports cannot be kept: {error.Message}");
            context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
        }
    }

    public void Dispose() => _database?.Dispose();

    private Database Open()
    {
        lock (_opening)
        {
            if (_database is null)
            {
                _database = Database.Open(file, "Reports", options.Log);
                // A write that needs more fails.
                _database.Do(sql => sql.Number($"PRAGMA max_page_count = {mostPages}"));
            }
            return _database;
        }
    }

    private void Keep(JsonNode batch) => Open().Do(sql =>
    {
        var now = options.Clock.GetUtcNow();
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

using System.Text.Json;
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Reads the files in which the rules stand. Whoever has changed one by hand learns which is damaged, and in which line.</summary>
/// <exception cref="DiskException">Thrown by all of it.</exception>
internal sealed class RuleFiles(string folder)
{
    private static readonly JsonSerializerOptions _json =
        new(MessageJson.Options) { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, PropertyNameCaseInsensitive = true };

    public string Read(string file)
    {
        try
        {
            return File.ReadAllText(Path.Combine(folder, file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw Damaged(file, error);
        }
    }

    public T Record<T>(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(Read(file), _json) ?? throw new JsonException("It holds nothing.");
        }
        catch (JsonException error)
        {
            throw Damaged(file, error, (int)(error.LineNumber ?? -1) + 1);
        }
    }

    /// <summary>Hands over the rows of a table one by one, without the line that names its columns.</summary>
    public void ReadRows(string file, Action<string[]> read)
    {
        var text = Read(file);
        List<int> lines = [];
        var row = ^1;
        try
        {
            var records = CsvText.ParseCSV(text, lines);
            if (records is not [{ Length: > 1 }, ..])
            {
                throw new FormatException("the line that names the columns is missing");
            }
            for (var i = 1; i < records.Count; i++)
            {
                row = i;
                read(records[i].Length == records[0].Length
                    ? records[i]
                    : throw new FormatException($"{records[i].Length} cells for {records[0].Length} columns"));
            }
        }
        catch (Exception error)
        {
            throw Damaged(file, error, lines.ElementAtOrDefault(row));
        }
    }

    /// <summary>Fills a store with the tables of the game. Without one of them players would pay for nothing, so none may be missing.</summary>
    public void ReadTables(TableStore tables)
    {
        foreach (var rows in RowClass.All.Where(static rows => !rows.Type.IsSubclassOf(typeof(LocalizedRow))))
        {
            var file = $"tables/{rows.Name}.csv";
            var text = Read(file);
            try
            {
                tables.Load(new TableText(rows.Name, text));
            }
            catch (FormatException error)
            {
                // Finds the line, if it is one that is wrong.
                ReadRows(file, static _ => { });
                throw Damaged(file, error);
            }
        }
    }

    private DiskException Damaged(string file, Exception error, int line = 0) =>
        new(DiskTrouble.Damaged, Path.GetFullPath(Path.Combine(folder, file)), error, line);
}

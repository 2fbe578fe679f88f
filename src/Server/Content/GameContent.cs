using System.Globalization;
using System.Text.Json;
using MessageStruct;
using Tables;

namespace Server;

/// <summary>What the rules read: the tables of the game and the server's own files.</summary>
internal sealed class GameContent
{
    private static readonly JsonSerializerOptions _json =
        new(MessageJson.Options) { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, PropertyNameCaseInsensitive = true };

    /// <exception cref="FormatException">Something cannot be read; the message says in which file and where.</exception>
    /// <exception cref="IOException">A file is missing.</exception>
    public GameContent(string folder, ITableLog log)
    {
        Settings = Record<ServerSettings>("settings.json")!;
        Tables = new TableStore(log);
        Tables.Load(TableText.InFolder(Path.Combine(folder, "tables")));
        ClientConfiguration = Record<S_To_C_1028>("client-configuration.json");
        foreach (var patch in ClientConfiguration.csv_patches ?? [])
        {
            Tables.Patch(patch.table, patch.Changes());
        }
        Names = new Names(new WordFilter(
            File.ReadAllText(Path.Combine(folder, "SensitiveWords.txt")), File.ReadAllText(Path.Combine(folder, "HarmlessNames.txt"))));
        ReadRows("texts.csv", Texts.Add);
        ReadRows("gift-codes.csv", cells => GiftCodes.Add(cells[0].ToUpperInvariant(), Gift(cells[1])));
        ReadRows("letters.csv", cells => Letters.Add(cells[0], new Letter(cells[0], int.Parse(cells[1]), int.Parse(cells[2]), Gift(cells[3]))));
        ReadRows("notices.csv", cells => Notices.Add((cells[0], DateOnly.Parse(cells[1], CultureInfo.InvariantCulture))));
        // By the handles in the cells: rows give their names in the language of the player whose game runs in this process.
        var items = CsvText.ParseCSV(File.ReadAllText(Path.Combine(folder, "tables", "CsvItem.csv")));
        var name = Array.IndexOf(items[0], nameof(CsvItem.Name_L));
        var folk = items
            .Where(static cells => int.TryParse(cells[0], out var tid) && ItemKind.Of(tid) is ItemType.Tower or ItemKind.Hero)
            .Select(cells => cells.ElementAtOrDefault(name) ?? "");
        List<string[]> names = [];
        ReadRows("names/heroes.csv", names.Add);
        ReadRows("names/towers.csv", names.Add);
        Folk = [.. names.IntersectBy(folk, cells => cells[0]).Select(cells => cells[1..])];
        NewPlayer = Record<CustomUser>("new-player.json") with
        {
            ability = Tables.Rows<CsvAbilityTree>()
                .Where(node => node.AbilityType == CsvAbilityTree.Root)
                .Select(node => node.ID)
                .ToList(),
        };

        void ReadRows(string file, Action<string[]> read)
        {
            var text = File.ReadAllText(Path.Combine(folder, file));
            List<int> lines = [];
            var row = ^1;
            try
            {
                var records = CsvText.ParseCSV(text, lines);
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
                throw new FormatException($"{file}, line {lines[row]}: {error.Message}", error);
            }
        }

        T? Record<T>(string file)
        {
            try
            {
                return JsonSerializer.Deserialize<T>(File.ReadAllBytes(Path.Combine(folder, file)), _json);
            }
            catch (JsonException error)
            {
                throw new FormatException($"{file}: {error.Message}", error);
            }
        }
    }

    public ServerSettings Settings { get; }

    public TableStore Tables { get; }

    public Names Names { get; }

    public Texts Texts { get; } = new();

    /// <summary>What each gift code, in capitals, gives: entries of item, count and rarity.</summary>
    public Dictionary<string, int[][]> GiftCodes { get; } = [];

    public Dictionary<string, Letter> Letters { get; } = [];

    public List<(string Name, DateOnly Date)> Notices { get; } = [];

    /// <summary>The names of heroes and towers, in every language.</summary>
    public List<string[]> Folk { get; }

    public CustomUser NewPlayer { get; }

    public S_To_C_1028 ClientConfiguration { get; }

    private static int[][] Gift(string cell)
    {
        var items = JsonLists.IntLists(cell);
        return Array.TrueForAll(items, static item => item.Length >= 2) ? items : throw new FormatException("an item without its count");
    }
}

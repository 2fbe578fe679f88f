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
        Names = new Names(new WordFilter(File.ReadAllText(Path.Combine(folder, "SensitiveWords.txt"))));
        Texts = new Texts(Records("texts.csv"));
        GiftCodes = Records("gift-codes.csv").ToDictionary(cells => cells[0].ToUpperInvariant(), cells => JsonLists.IntLists(cells[1]));
        Letters = Records("letters.csv").ToDictionary(
            cells => cells[0], cells => new Letter(cells[0], int.Parse(cells[1]), int.Parse(cells[2]), JsonLists.IntLists(cells[3])));
        Notices = [.. Records("notices.csv").Select(cells => (cells[0], DateOnly.Parse(cells[1], CultureInfo.InvariantCulture)))];
        // By the handles in the cells: rows give their names in the language of the player whose game runs in this process.
        var items = CsvText.ParseCSV(File.ReadAllText(Path.Combine(folder, "tables", "CsvItem.csv")));
        var name = Array.IndexOf(items[0], nameof(CsvItem.Name_L));
        var folk = items.Skip(2).Where(static cells => ItemKind.Of(int.Parse(cells[0])) is ItemType.Tower or ItemKind.Hero).Select(cells => cells.ElementAtOrDefault(name) ?? "");
        Folk = [.. Records("names/heroes.csv").Concat(Records("names/towers.csv")).IntersectBy(folk, cells => cells[0]).Select(cells => cells[1..])];
        NewPlayer = Record<CustomUser>("new-player.json") with
        {
            ability = Tables.Rows<CsvAbilityTree>()
                .Where(node => node.AbilityType == CsvAbilityTree.Root)
                .Select(node => node.ID)
                .ToList(),
        };

        IEnumerable<string[]> Records(string file) => CsvText.ParseCSV(File.ReadAllText(Path.Combine(folder, file))).Skip(1);

        T? Record<T>(string file) => JsonSerializer.Deserialize<T>(File.ReadAllBytes(Path.Combine(folder, file)), _json);
    }

    public ServerSettings Settings { get; }

    public TableStore Tables { get; }

    public Names Names { get; }

    public Texts Texts { get; }

    /// <summary>What each gift code, in capitals, gives: entries of item, count and rarity.</summary>
    public Dictionary<string, int[][]> GiftCodes { get; }

    public Dictionary<string, Letter> Letters { get; }

    public List<(string Name, DateOnly Date)> Notices { get; }

    /// <summary>The names of heroes and towers, in every language.</summary>
    public List<string[]> Folk { get; }

    public CustomUser NewPlayer { get; }

    public S_To_C_1028 ClientConfiguration { get; }
}

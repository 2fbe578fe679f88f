using System.Globalization;
using MessageStruct;
using Tables;

namespace Server;

/// <summary>What the rules read: the tables of the game and the server's own files.</summary>
internal sealed class GameContent
{
    /// <exception cref="DiskException">A file is missing or damaged. It says which, and in which line.</exception>
    public GameContent(string folder, ITableLog log)
    {
        var files = new RuleFiles(folder);
        Settings = files.Record<ServerSettings>("settings.json");
        Tables = new TableStore(log);
        files.ReadTables(Tables);
        ClientConfiguration = files.Record<S_To_C_1028>("client-configuration.json");
        foreach (var patch in ClientConfiguration.csv_patches ?? [])
        {
            Tables.Patch(patch.table, patch.Changes());
        }
        Names = new Names(new WordFilter(files.Read("SensitiveWords.txt"), files.Read("HarmlessNames.txt")));
        files.ReadRows("texts.csv", Texts.Add);
        files.ReadRows("gift-codes.csv", cells => GiftCodes.Add(cells[0].ToUpperInvariant(), Gift(cells[1])));
        files.ReadRows("letters.csv", cells => Letters.Add(cells[0], new Letter(cells[0], int.Parse(cells[1]), int.Parse(cells[2]), Gift(cells[3]))));
        files.ReadRows("notices.csv", cells => Notices.Add((cells[0], DateOnly.Parse(cells[1], CultureInfo.InvariantCulture))));
        // By the handles in the cells: rows give their names in the language of the player whose game runs in this process.
        var items = CsvText.ParseCSV(files.Read("tables/CsvItem.csv"));
        var name = Array.IndexOf(items[0], nameof(CsvItem.Name_L));
        var folk = items
            .Where(static cells => int.TryParse(cells[0], out var tid) && ItemKind.Of(tid) is ItemType.Tower or ItemKind.Hero)
            .Select(cells => cells.ElementAtOrDefault(name) ?? "");
        List<string[]> names = [];
        files.ReadRows("names/heroes.csv", names.Add);
        files.ReadRows("names/towers.csv", names.Add);
        Folk = [.. names.IntersectBy(folk, cells => cells[0]).Select(cells => cells[1..])];
        NewPlayer = files.Record<CustomUser>("new-player.json") with
        {
            ability = Tables.Rows<CsvAbilityTree>()
                .Where(node => node.AbilityType == CsvAbilityTree.Root)
                .Select(node => node.ID)
                .ToList(),
        };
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

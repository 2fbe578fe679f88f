using System.Text.RegularExpressions;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// Finds the rows that no player can meet: no other table names them or leads to them by a number of its own, no map has them, and no code
/// that runs for players asks for them.
/// </summary>
internal sealed partial class LooseRows
{
    /// <summary>What shows, measures and builds the game leads no player anywhere, though it goes through whole tables.</summary>
    private static readonly string[] s_workshop = ["../src/ContentBuilder/", "../src/Bench/", "../src/Desktop/Look/", "../src/Desktop/Bots/"];

    /// <summary>
    /// What a class says that asks for rows of these tables by their numbers. Elsewhere the same numbers stand for something else, or in lists
    /// of all that there is, such as the tables of kinds. Those of other tables count wherever they stand.
    /// </summary>
    private static readonly Dictionary<string, string> s_questions = new()
    {
        [nameof(CsvBuff)] = $"{nameof(BuffManager.CsvIdToBuff)}(",
        [nameof(CsvBullet)] = "Bullet",
    };

    private readonly IReadOnlyList<ContentRow> _unnamed;

    /// <summary>Tables that code goes through from the first row to the last.</summary>
    private readonly HashSet<string> _wholeTables = [];

    /// <summary>The rows that something leads to, such as "CsvBuff/7".</summary>
    private readonly HashSet<string> _met = [];

    /// <summary>All numbers in the code, which may be those of rows.</summary>
    private readonly HashSet<string> _numbers = [];

    public LooseRows(Books books, SourceCode code)
    {
        _unnamed = books.Tables.Unnamed;
        _met.UnionWith(books.Tables.Rows.SelectMany(static row => LeadsTo(row.Values)));
        _met.UnionWith(books.Templates.Templates.SelectMany(static template => template.Top.Descendants())
            .Select(static element => $"{nameof(CsvTower)}/{element.Attribute(nameof(TileGridData.value1))?.Value}"));
        // One part of a class asks for numbers that stand in another.
        foreach (var parts in code.Files.Where(static file => !Array.Exists(s_workshop, file.Name.StartsWith))
            .GroupBy(static file => Path.GetFileName(file.Name).Split('.')[0], static file => file.Text))
        {
            Read(parts.Key, string.Join('\n', parts));
        }
    }

    public IEnumerable<ContentRow> Find() => _unnamed.Where(row => !IsMet(row.Values));

    public static string NameOf(CsvDataBase row) => $"{row.GetType().Name}/{row.ID}";

    /// <summary>The rows whose numbers the game works out from the number of this one.</summary>
    private static IEnumerable<string> LeadsTo(CsvDataBase row) => row switch
    {
        CsvHero => Enumerable.Range(0, HeroRaise.ExtraSkillCount).Select(index => HeroRaise.GetExtraSkillId(row.ID, index))
            .Append(HeroRaise.GetHeroSkillId(row.ID)).Select(static skill => $"{nameof(CsvSkill)}/{skill}"),
        CsvAbilityNode => [$"{nameof(CsvBuff)}/{AbilityManager.GetBuffId(row.ID)}"],
        _ => [],
    };

    private bool IsMet(CsvDataBase row)
    {
        var table = row.GetType().Name;
        return _met.Contains(NameOf(row)) || row switch
        {
            // Battles go through all boosts, but take only some as they are.
            CsvBuff boost => BuffManager.IsForMonsters(boost),
            _ => _wholeTables.Contains(table) || (!s_questions.ContainsKey(table) && _numbers.Contains($"{row.ID}")),
        };
    }

    private void Read(string name, string text)
    {
        _wholeTables.UnionWith(WholeTable().Matches(text).Select(static table => table.Groups[1].Value));
        if (name == nameof(EventName))
        {
            // Its numbers are those of events.
            return;
        }
        var numbers = Number().Matches(text).Select(static number => number.Value)
            .Concat(BoostName().Matches(text).Select(static boost => $"{Enum.Parse<BuffCSVID>(boost.Groups[1].Value):D}")).ToList();
        _numbers.UnionWith(numbers);
        foreach (var (table, question) in s_questions.Where(x => text.Contains(x.Value)))
        {
            _met.UnionWith(numbers.Select(number => $"{table}/{number}"));
        }
    }

    [GeneratedRegex(@"\b\d+\b")]
    private static partial Regex Number();

    [GeneratedRegex(@"\bBuffCSVID\.(\w+)")]
    private static partial Regex BoostName();

    [GeneratedRegex(@"(?<!OfType)<(Csv\w+)>\(\)")]
    private static partial Regex WholeTable();
}

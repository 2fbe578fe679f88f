/*
 * Reads a map file, whose head gives corner, land and letters and whose drawing follows after an
 * empty line, and makes the XML of a TileMap from it. Read hands each head line to ReadHead, which
 * fills the map element and the letters and returns a problem or null. MapCheck then needs the
 * finished letters to judge the rows. Mistakes go to Problems and the element is returned all the
 * same, so callers have to look there.
 */
using System.Xml.Linq;
using Game;

namespace ContentBuilder;

/// <summary>Turns a drawn map into a template with a <see cref="TileMap"/>.</summary>
/// <param name="towers">The rows of CsvTower.</param>
/// <param name="things">The names in RegionThings, such as "wood 1001".</param>
public sealed class MapReader(ContentFolder content, IReadOnlySet<int> towers, IReadOnlySet<string> things, Problems problems)
{
    private static readonly Dictionary<string, GridType> Kinds = new()
    {
        ["wall"] = GridType.Forbid,
        ["ground"] = GridType.None,
        ["build"] = GridType.Build,
        ["goal"] = GridType.EndPoint,
    };

    public XElement Read(string file)
    {
        var lines = content.ReadText(file).ReplaceLineEndings("\n").TrimEnd('\n').Split('\n');
        var head = lines.TakeWhile(line => line.Length > 0).ToList();
        var rows = lines.Skip(head.Count + 1).ToArray();
        var map = new XElement(nameof(TileMap), new XElement("tiles"), new XElement("rows", rows.Select(row => new XElement("Item", row))));
        var letters = new Dictionary<char, GridType>();
        for (var i = 0; i < head.Count; i++)
        {
            // Head lines are never empty, so the first character exists.
            if (head[i][0] != '#' && ReadHead(head[i].Split(' '), map, letters) is { } problem)
            {
                problems.Add(new Place(file, i + 1), problem);
            }
        }
        var drawing = new Place(file, head.Count + 2);
        if (map.Attribute("left") is null || map.Attribute("land") is null)
        {
            problems.Add(drawing with { Line = 1 }, "A map says its corner and its land before it is drawn.");
        }
        new MapCheck(rows, letters, drawing, problems).Run();
        return new XElement("Object", new XAttribute("at", "0 0"), map);
    }

    private string? ReadHead(string[] words, XElement map, Dictionary<char, GridType> letters)
    {
        // The patterns fix the number of words, so a doubled space, which adds an empty word,
        // falls through to the default. So does a corner that is no whole number.
        switch (words)
        {
            case ["corner", var x, var y] when int.TryParse(x, out var left) && int.TryParse(y, out var bottom):
                map.SetAttributeValue("left", left);
                map.SetAttributeValue("bottom", bottom);
                return null;
            case ["land", var land]:
                map.SetAttributeValue("land", land);
                // The space after the name keeps "wood" from matching "woodland 1".
                return things.Any(thing => thing.StartsWith($"{land} ")) ? null : $"RegionThings has nothing for '{land}'.";
            case [{ Length: 1 } letter, "tower", var id]:
                // The letter is added even if the tower is unknown, so that MapCheck does not
                // report it a second time as meaningless.
                Add(letter, GridType.InstantiatedObstacle).SetAttributeValue(nameof(TileGridData.value1), id);
                return int.TryParse(id, out var tower) && towers.Contains(tower) ? null : $"CsvTower has no row {id}.";
            case [{ Length: 1 } letter, var name] when Kinds.TryGetValue(name, out var kind):
                Add(letter, kind);
                return null;
            default:
                return "This is none of: corner X Y, land NAME, or a letter with wall, ground, build, goal or tower ID.";
        }

        XElement Add(string letter, GridType kind)
        {
            letters[letter[0]] = kind;
            var tile = new XElement("Item", new XAttribute("letter", letter), new XAttribute(nameof(GridType), kind));
            map.Element("tiles")!.Add(tile);
            return tile;
        }
    }
}

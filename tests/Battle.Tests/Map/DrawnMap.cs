using System.Numerics;
using System.Text;
using Game;

namespace Battle.Tests;

/// <summary>
/// A small map in the letters of content/maps: "~" wall, "-" ground, "." build, "*" goal, "o" obstacle 1001; "?" no cell at all.
/// Any other letter is ground that the test wants to find again.
/// </summary>
public sealed class DrawnMap(string drawing)
{
    private readonly string[] m_rows = drawing.ReplaceLineEndings("\n").Trim('\n').Split('\n');

    public int Width => m_rows[0].Length;

    public int Height => m_rows.Length;

    /// <summary>The grid index of a letter.</summary>
    public (int X, int Y) this[char letter]
    {
        get
        {
            var row = Array.FindIndex(m_rows, row => row.Contains(letter));
            return (m_rows[row].IndexOf(letter), Height - 1 - row);
        }
    }

    public static Vector2 MiddleOf((int X, int Y) cell) => new(cell.X + 0.5f, cell.Y + 0.5f);

    /// <summary>The ways over the map, without a scene.</summary>
    public GridMap ToGridMap()
    {
        var cells = new TileGridStruct[Width, Height];
        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
            {
                if (KindAt(x, y) is { } kind)
                {
                    cells[x, y] = new TileGridStruct(kind, 0, (x, y), -1);
                }
            }
        }
        return GridMap.CreateFromTileData(cells, 1);
    }

    /// <summary>The map as the content build would pack it.</summary>
    /// <param name="left">The column of the tile map where it begins, and the row.</param>
    public string ToTemplate(int left = 0, int bottom = 0)
    {
        StringBuilder text = new($"""<Object at="0 0"><TileMap left="{left}" bottom="{bottom}" land="meadow"><tiles>""");
        foreach (var letter in m_rows.SelectMany(row => row).Distinct().Where(letter => letter != '?'))
        {
            text.Append($"""<Item letter="{letter}" GridType="{KindOf(letter)}" value1="{(letter == 'o' ? 1001 : 0)}"/>""");
        }
        text.Append("</tiles><rows>").AppendJoin("", m_rows.Select(row => $"<Item>{row}</Item>")).Append("</rows></TileMap></Object>");
        return text.ToString();
    }

    private GridType? KindAt(int x, int y) => KindOf(m_rows[Height - 1 - y][x]);

    private static GridType? KindOf(char letter) => letter switch
    {
        '?' => null,
        '~' => GridType.Forbid,
        '.' => GridType.Build,
        '*' => GridType.EndPoint,
        'o' => GridType.InstantiatedObstacle,
        _ => GridType.None,
    };
}

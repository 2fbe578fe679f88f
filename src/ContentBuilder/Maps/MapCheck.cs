/*
 * Checks the rows of a drawn map and adds what is wrong to the shared Problems. Run goes in
 * stages, each relying on the one before: first the shape and the letters, then the single goal,
 * then the ways. FindWays floods the map from the goal, and each open cell at the edge must be
 * among those it reached.
 */
using Game;

namespace ContentBuilder;

/// <summary>Looks whether a drawn map can be played: everybody who comes in has to find the one goal.</summary>
/// <param name="drawing">The line of the first row.</param>
internal sealed class MapCheck(string[] rows, IReadOnlyDictionary<char, GridType> letters, Place drawing, Problems problems)
{
    public void Run()
    {
        // The list may already hold mistakes from elsewhere, so only new ones count.
        var known = problems.Count;
        for (var y = 0; y < rows.Length; y++)
        {
            if (rows[y].Length != rows[0].Length)
            {
                Report(y, $"This line has {rows[y].Length} cells, the first one {rows[0].Length}.");
            }
            foreach (var letter in rows[y].Distinct().Where(letter => !letters.ContainsKey(letter)))
            {
                Report(y, $"Nothing says what '{letter}' means.");
            }
        }
        // From here on cells are looked up by index and letter, which would throw on short rows or
        // unknown letters.
        if (problems.Count > known)
        {
            return;
        }
        var goals = Cells().Where(cell => KindAt(cell) == GridType.EndPoint).ToList();
        // A map without rows ends here too, before rows[0] is asked for.
        if (goals.Count != 1)
        {
            problems.Add(drawing, $"A map has one goal, this one has {goals.Count}.");
            return;
        }
        // Steps work both ways, so one search from the goal answers for all entries.
        var reached = FindWays(goals[0]);
        var entries = Cells().Where(cell => IsEdge(cell) && IsWalkable(cell)).ToList();
        if (entries.Count == 0)
        {
            problems.Add(drawing, "Nobody can come in: all cells at the edge are closed.");
        }
        foreach (var entry in entries.Where(entry => !reached.Contains(entry)))
        {
            Report(entry.Y, $"Who comes in at cell {entry.X + 1} of this line does not find the goal.");
        }
    }

    /// <summary>All cells from which monsters on foot reach the goal. They go round corners, so steps to the four sides are enough.</summary>
    private HashSet<(int X, int Y)> FindWays((int X, int Y) goal)
    {
        var reached = new HashSet<(int, int)> { goal };
        var open = new Stack<(int X, int Y)>([goal]);
        while (open.TryPop(out var at))
        {
            foreach (var next in new[] { (at.X - 1, at.Y), (at.X + 1, at.Y), (at.X, at.Y - 1), (at.X, at.Y + 1) })
            {
                // Add is false for a cell already reached, so each is pushed once and the loop
                // ends.
                if (IsWalkable(next) && reached.Add(next))
                {
                    open.Push(next);
                }
            }
        }
        return reached;
    }

    private IEnumerable<(int X, int Y)> Cells() => rows.SelectMany((row, y) => row.Select((_, x) => (x, y)));

    private bool IsEdge((int X, int Y) cell) => cell.X == 0 || cell.Y == 0 || cell.X == rows[0].Length - 1 || cell.Y == rows.Length - 1;

    /// <summary>
    /// The bounds come first, because KindAt cannot look outside the map. Walls and towers block.
    /// </summary>
    private bool IsWalkable((int X, int Y) cell) =>
        cell.Y >= 0 && cell.Y < rows.Length && cell.X >= 0 && cell.X < rows[0].Length
        && KindAt(cell) is (GridType.None or GridType.Build or GridType.EndPoint);

    private GridType KindAt((int X, int Y) cell) => letters[rows[cell.Y][cell.X]];

    private void Report(int row, string text) => problems.Add(drawing with { Line = drawing.Line + row }, text);
}

/*
 * Draws a grid of nodes into one mesh and writes a number into each cell. Created makes the
 * renderer and has to run before UpdateTileMap, which redraws squares and arrows on each call but
 * makes new labels through Init only when the size of the grid changes. Array indices serve
 * directly as places, one unit to a cell.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// For developers: each cell in the colour of its kind, with an arrow where its way goes on and the distance to the goal. Stands on the
/// map's lower left corner.
/// </summary>
public sealed class TileMapDebug : Component
{
    private const int OnTheGround = -100;
    private const float Margin = 0.04f;
    private const float TextSize = 9;

    private static readonly uint s_arrowColour = new Colour(1, 0.8f, 0.2f).Packed;

    private MeshRenderer m_cells;
    /// <summary>
    /// Starts empty, so that the first grid with cells differs in size and brings Init about.
    /// </summary>
    private Label[,] m_items = new Label[0, 0];

    public void UpdateTileMap(GridNode[,] nodes)
    {
        if (m_items.GetLength(0) != nodes.GetLength(0) || m_items.GetLength(1) != nodes.GetLength(1))
        {
            Init(nodes);
        }
        m_cells.Mesh.Clear();
        for (var x = 0; x < nodes.GetLength(0); x++)
        {
            for (var y = 0; y < nodes.GetLength(1); y++)
            {
                var node = nodes[x, y];
                Rect square = new(x + Margin, y + Margin, 1 - 2 * Margin, 1 - 2 * Margin);
                m_cells.Mesh.AddRect(null, square, default, ColourOf(node.m_state).Packed);
                if (node.m_direction != Vector2.Zero)
                {
                    AddArrow(new Vector2(x + 0.5f, y + 0.66f), node.m_direction);
                }
                // Infinity and NaN leave the label empty; otherwise it shows one decimal at most,
                // 3.46 as 3.5 and 2 as 2.
                m_items[x, y].Text = float.IsFinite(node.m_obstacleDistance) ? $"{node.m_obstacleDistance:0.#}" : "";
            }
        }
    }

    protected override void Created()
    {
        m_cells = Object.Add<MeshRenderer>();
        m_cells.Order = OnTheGround;
    }

    private static Colour ColourOf(GridType type) => type switch
    {
        GridType.Build => new Colour(1, 1, 1, 0.35f),
        GridType.Forbid => new Colour(1, 0, 0, 0.25f),
        _ => new Colour(0, 0, 0, 0.35f),
    };

    private void Init(GridNode[,] nodes)
    {
        foreach (var item in m_items)
        {
            item.Object.Destroy();
        }
        m_items = new Label[nodes.GetLength(0), nodes.GetLength(1)];
        for (var x = 0; x < nodes.GetLength(0); x++)
        {
            for (var y = 0; y < nodes.GetLength(1); y++)
            {
                SceneObject item = new($"{x}_{y}", Object) { Position = new Vector2(x + 0.5f, y + 0.2f) };
                item.Add<WorldLabel>().Order = OnTheGround + 1;
                // Only WorldLabel was added: a Label must have come with it, or the next line
                // fails.
                m_items[x, y] = item.Get<Label>()!;
                m_items[x, y].Size = TextSize;
            }
        }
    }

    private void AddArrow(Vector2 middle, Vector2 direction)
    {
        Vector2 aside = new(-direction.Y, direction.X);
        var corners = m_cells.Mesh.Add(null, 1);
        // A dart with a notch in its back: around (0.5, 0.66) towards (1, 0) the corners are (0.3,
        // 0.81), (0.72, 0.66), (0.3, 0.51) and (0.4, 0.66). Its size grows with the length of
        // direction.
        ReadOnlySpan<Vector2> places = [middle - direction * 0.2f + aside * 0.15f, middle + direction * 0.22f, middle - direction * 0.2f - aside * 0.15f, middle - direction * 0.1f];
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = new Vertex { Position = places[i], Colour = s_arrowColour };
        }
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Puts the children into cells of one size, row after row.</summary>
public class GridLayout : LayoutGroup
{
    [Authored] private Vector2 _cell = new(100, 100);
    [Authored] private Vector2 _spacing;
    [Authored] private int _columns;
    [Authored] private int _rows;

    private readonly List<Box> _children = [];

    public Vector2 Cell { get => _cell; set => Change(ref _cell, value); }

    public Vector2 Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>Cells in a row; 0 lets the rows or the width decide.</summary>
    public int Columns { get => _columns; set => Change(ref _columns, value); }

    /// <summary>The number of rows when there is no number of columns; 0 puts as many cells into a row as fit.</summary>
    public int Rows { get => _rows; set => Change(ref _rows, value); }

    /// <summary>The children as arranged last.</summary>
    protected IReadOnlyList<Box> LaidOut => _children;

    public override float PreferredWidth
    {
        get
        {
            CollectChildren(_children);
            return _columns == 0 && _rows == 0
                ? Box!.Size.X
                : Padding.Across + Length(Math.Min(CellsPerRow, _children.Count), _cell.X, _spacing.X);
        }
    }

    public override float PreferredHeight
    {
        get
        {
            CollectChildren(_children);
            return Padding.Down + Length(RowCount, _cell.Y, _spacing.Y);
        }
    }

    protected int CellsPerRow
    {
        get
        {
            if (_columns > 0)
            {
                return _columns;
            }
            if (_rows > 0)
            {
                return Math.Max(1, (_children.Count + _rows - 1) / _rows);
            }
            // A little more than the width, since rounding must not push the last cell out.
            var room = Box!.Size.X - Padding.Across + _spacing.X + 0.001f;
            return Math.Max(1, (int)(room / (_cell.X + _spacing.X)));
        }
    }

    private int RowCount => (_children.Count + CellsPerRow - 1) / CellsPerRow;

    private static float Length(int cells, float cell, float spacing) => cells == 0 ? 0 : cells * (cell + spacing) - spacing;

    public override void SetLayoutHorizontal()
    {
        CollectChildren(_children);
        var perRow = CellsPerRow;
        var free = Box!.Size.X - Padding.Across - Length(Math.Min(perRow, _children.Count), _cell.X, _spacing.X);
        var first = Padding.Left + free * Align.ShareBefore(Axis.Across);
        for (var i = 0; i < _children.Count; i++)
        {
            _children[i].PlaceFromTopLeft(Axis.Across, first + i % perRow * (_cell.X + _spacing.X), _cell.X);
        }
    }

    public override void SetLayoutVertical()
    {
        var perRow = CellsPerRow;
        var free = Box!.Size.Y - Padding.Down - Length(RowCount, _cell.Y, _spacing.Y);
        var first = Padding.Top + free * Align.ShareBefore(Axis.Down);
        for (var i = 0; i < _children.Count; i++)
        {
            _children[i].PlaceFromTopLeft(Axis.Down, first + i / perRow * (_cell.Y + _spacing.Y), _cell.Y);
        }
    }
}

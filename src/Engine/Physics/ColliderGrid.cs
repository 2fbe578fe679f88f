using System.Numerics;

namespace Engine;

/// <summary>
/// Tells which colliders of active objects overlap a shape, where they are at this moment. They are given in the order in which they
/// became active, so that the first one of a crowd stays the first.
/// </summary>
public sealed class ColliderGrid
{
    /// <summary>Cells of two units, up to 64 from the world's middle. What is farther away counts to the cells at the edge.</summary>
    private const int CellsAcross = 64;
    private const int Cells = CellsAcross * CellsAcross;
    private const float CellSize = 2;

    /// <summary>
    /// Larger ones would have to be looked for from too far away. They are asked every time, though only those of the wanted layers: a
    /// hundred towers are large, and shots look for monsters.
    /// </summary>
    private const float LargestInCell = CellSize / 2;

    /// <summary>Those that only just touch must not be lost by it.</summary>
    private const float Rounding = 0.001f;

    private struct Entry
    {
        public Shape Shape;
        public Collider Collider;
        public int Serial;
        public int LayerBit;
        public int Cell;
        public int Next;
        public int Previous;
    }

    private readonly List<Collider> _moved = [];

    // The first entry of each cell, and then the first large one of each layer.
    private readonly int[] _first = new int[Cells + Layers.Most];
    private Entry[] _entries = new Entry[64];
    private readonly Stack<int> _free = [];
    private int _count;
    private int _lastSerial;

    // No one in a cell has ever reached farther from its middle, so nobody has to be looked for from farther away.
    private float _widest;

    // Serial and place of what was found.
    private ulong[] _found = new ulong[64];
    private int _foundCount;

    public ColliderGrid() => Array.Fill(_first, -1);

    /// <summary>Fills the buffer from its beginning and gives the number found. What does not fit is left out.</summary>
    public int Find(in Shape area, int layerMask, Span<Collider> buffer)
    {
        Collect(area, layerMask);
        var count = Math.Min(_foundCount, buffer.Length);
        for (var i = 0; i < count; i++)
        {
            buffer[i] = _entries[(int)_found[i]].Collider;
        }
        return count;
    }

    /// <summary>Adds all that overlap to the list.</summary>
    public void Find(in Shape area, int layerMask, List<Collider> found)
    {
        Collect(area, layerMask);
        for (var i = 0; i < _foundCount; i++)
        {
            found.Add(_entries[(int)_found[i]].Collider);
        }
    }

    public bool Any(in Shape area, int layerMask)
    {
        Collect(area, layerMask);
        return _foundCount > 0;
    }

    /// <summary>
    /// Adds all that a shape meets on its way, the nearest first. Moved as a point it is a line. Shapes stand still meanwhile, and the
    /// mover does not turn.
    /// </summary>
    public void FindAlong(in Shape mover, Vector2 way, int layerMask, List<Encounter> found)
    {
        var length = way.Length();
        var room = new Vector2(length, 0) + new Vector2(2 * mover.Reach);
        Collect(Shape.Box(mover.Centre + way / 2, room, length > 0 ? way / length : Vector2.UnitX), layerMask);
        var first = found.Count;
        for (var i = 0; i < _foundCount; i++)
        {
            ref var entry = ref _entries[(int)_found[i]];
            if (mover.Meets(entry.Shape, way) is not { } part)
            {
                continue;
            }
            var met = new Encounter(entry.Collider, part * length);
            var at = found.Count;
            while (at > first && found[at - 1].Distance > met.Distance)
            {
                at--;
            }
            found.Insert(at, met);
        }
    }

    internal void Add(Collider collider)
    {
        if (!_free.TryPop(out var slot))
        {
            slot = _count++;
            if (slot == _entries.Length)
            {
                Array.Resize(ref _entries, slot * 2);
            }
        }
        _entries[slot] = new Entry { Collider = collider, Serial = ++_lastSerial, Cell = -1 };
        collider.Slot = slot;
        collider.NoteMoved();
    }

    internal void Remove(Collider collider)
    {
        var slot = collider.Slot;
        Unlink(slot);
        _entries[slot] = default;
        _free.Push(slot);
        collider.Slot = -1;
    }

    internal void NoteMoved(Collider collider) => _moved.Add(collider);

    private void Collect(in Shape area, int layerMask)
    {
        PlaceMoved();
        _foundCount = 0;
        var reach = area.Extent + new Vector2(_widest);
        var (left, bottom) = CellAt(area.Centre - reach);
        var (right, top) = CellAt(area.Centre + reach);
        for (var y = bottom; y <= top; y++)
        {
            for (var x = left; x <= right; x++)
            {
                Collect(area, layerMask, _first[y * CellsAcross + x]);
            }
        }
        for (var layers = (uint)layerMask; layers != 0; layers &= layers - 1)
        {
            Collect(area, layerMask, _first[Cells + BitOperations.TrailingZeroCount(layers)]);
        }
        _found.AsSpan(0, _foundCount).Sort();
    }

    private void Collect(in Shape area, int layerMask, int slot)
    {
        while (slot >= 0)
        {
            ref var entry = ref _entries[slot];
            if ((entry.LayerBit & layerMask) != 0 && area.Overlaps(entry.Shape))
            {
                if (_foundCount == _found.Length)
                {
                    Array.Resize(ref _found, _foundCount * 2);
                }
                _found[_foundCount++] = (ulong)entry.Serial << 32 | (uint)slot;
            }
            slot = entry.Next;
        }
    }

    private void PlaceMoved()
    {
        foreach (var collider in _moved)
        {
            collider.HasMoved = false;
            if (collider.Slot < 0)
            {
                continue;
            }
            ref var entry = ref _entries[collider.Slot];
            entry.Shape = collider.Shape;
            entry.LayerBit = 1 << collider.Object.Layer;
            var (x, y) = CellAt(entry.Shape.Centre);
            var cell = Cells + collider.Object.Layer;
            if (entry.Shape.Reach <= LargestInCell)
            {
                _widest = Math.Max(_widest, entry.Shape.Reach + Rounding);
                cell = y * CellsAcross + x;
            }
            if (cell != entry.Cell)
            {
                Unlink(collider.Slot);
                Link(collider.Slot, cell);
            }
        }
        _moved.Clear();
    }

    private void Link(int slot, int cell)
    {
        ref var entry = ref _entries[slot];
        entry.Cell = cell;
        entry.Previous = -1;
        entry.Next = _first[cell];
        if (entry.Next >= 0)
        {
            _entries[entry.Next].Previous = slot;
        }
        _first[cell] = slot;
    }

    private void Unlink(int slot)
    {
        ref var entry = ref _entries[slot];
        if (entry.Cell < 0)
        {
            return;
        }
        if (entry.Next >= 0)
        {
            _entries[entry.Next].Previous = entry.Previous;
        }
        if (entry.Previous >= 0)
        {
            _entries[entry.Previous].Next = entry.Next;
        }
        else
        {
            _first[entry.Cell] = entry.Next;
        }
        entry.Cell = -1;
    }

    private static (int X, int Y) CellAt(Vector2 point)
    {
        // Clamped as numbers: a point beyond all measure must not wrap around.
        var cell = Vector2.Clamp(point / CellSize + new Vector2(CellsAcross / 2f), Vector2.Zero, new Vector2(CellsAcross - 1));
        return ((int)cell.X, (int)cell.Y);
    }
}

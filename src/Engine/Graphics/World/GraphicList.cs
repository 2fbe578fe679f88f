using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Everything visible in a world, drawn in the right order. Made for tens of thousands of sprites: it goes through their objects
/// once in the order of their making, and sorts mere numbers.
/// </summary>
internal sealed class GraphicList
{
    // A sorting key is, from the top: the layer in 2 bits, the order in 16, the height of the feet in 22, the place in the list in 24.
    private const int PlaceBits = 24;
    private const int DepthBits = 22;

    private readonly record struct Look(Texture? Texture, Material? Material);

    private readonly List<WorldGraphic?> _graphics = [];
    private readonly KeySorter _sorter = new();

    // What the sprites in the list look like; a sprite's own is a number into the second list, and -1 stands for other graphics.
    private readonly List<Look> _looks = [];
    private int[] _lookOf = [];
    private SpriteQuad[] _quads = [];
    private int _holes;

    public void Add(WorldGraphic graphic)
    {
        // Nobody draws while the window is minimised, and a battle goes on for hours.
        if (_holes > _graphics.Count / 2)
        {
            Compact();
        }
        graphic.ListIndex = _graphics.Count;
        _graphics.Add(graphic);
    }

    public void Remove(WorldGraphic graphic)
    {
        if (graphic.ListIndex >= 0)
        {
            _graphics[graphic.ListIndex] = null;
            graphic.ListIndex = -1;
            _holes++;
        }
    }

    public void Draw(DrawList list)
    {
        Compact();
        var keys = _sorter.Sort(Measure(), PlaceBits);
        for (var i = 0; i < keys.Length;)
        {
            var place = PlaceOf(keys[i]);
            var look = _lookOf[place];
            if (look < 0)
            {
                FetchAhead(keys[i..]);
                _graphics[place]!.Draw(list, 1);
                i++;
                continue;
            }
            var end = i + 1;
            while (end < keys.Length && _lookOf[PlaceOf(keys[end])] == look)
            {
                end++;
            }
            Draw(list, _looks[look], keys[i..end]);
            i = end;
        }
        _looks.Clear();
    }

    private void Draw(DrawList list, Look look, ReadOnlySpan<ulong> keys)
    {
        var corners = list.Add(look.Texture, look.Material, keys.Length, out var page);
        var quads = _quads;
        for (var i = 0; i < keys.Length; i++)
        {
            quads[PlaceOf(keys[i])].WriteTo(ref corners[i * 4], page);
        }
    }

    /// <summary>
    /// Hundreds of figures lie all over the memory, and in another order than they are drawn in. So each is on its way before its turn comes:
    /// first the group itself, then its pictures, then their objects.
    /// </summary>
    private void FetchAhead(ReadOnlySpan<ulong> keys)
    {
        if (keys.Length > 6)
        {
            Cache.Fetch(_graphics[PlaceOf(keys[6])]);
            (_graphics[PlaceOf(keys[4])] as SpriteGroup)?.FetchMembers();
            (_graphics[PlaceOf(keys[2])] as SpriteGroup)?.FetchObjects();
        }
    }

    private static int PlaceOf(ulong key) => (int)(key & (1 << PlaceBits) - 1);

    /// <summary>Reads everything that the frame needs from the objects and gives each graphic its key.</summary>
    private Span<ulong> Measure()
    {
        var graphics = CollectionsMarshal.AsSpan(_graphics);
        if (_quads.Length < graphics.Length)
        {
            var room = Math.Max(graphics.Length, _quads.Length * 2);
            _quads = new SpriteQuad[room];
            _lookOf = new int[room];
        }
        var keys = _sorter.Rent(graphics.Length);
        var quads = _quads.AsSpan(0, graphics.Length);
        var lookOf = _lookOf.AsSpan(0, graphics.Length);
        var lastLook = new Look();
        var lastIndex = -1;
        for (var i = 0; i < graphics.Length; i++)
        {
            if (i + 2 < graphics.Length)
            {
                Cache.Fetch(graphics[i + 2]!.Object);
            }
            var graphic = graphics[i]!;
            float feet;
            if (graphic is SpriteRenderer { Sprite: { } picture } sprite)
            {
                feet = sprite.Measure(out quads[i]);
                if (picture.Texture != lastLook.Texture || sprite.Material != lastLook.Material || lastIndex < 0)
                {
                    lastLook = new Look(picture.Texture, sprite.Material);
                    lastIndex = IndexOf(lastLook);
                }
                lookOf[i] = lastIndex;
            }
            else
            {
                lookOf[i] = -1;
                feet = graphic.Feet;
            }
            keys[i] = KeyOf(graphic, feet, i);
        }
        return keys;
    }

    private int IndexOf(Look look)
    {
        var index = _looks.IndexOf(look);
        if (index < 0)
        {
            index = _looks.Count;
            _looks.Add(look);
        }
        return index;
    }

    private static ulong KeyOf(WorldGraphic graphic, float feet, int place)
    {
        var order = (ulong)(Math.Clamp(graphic.Order, short.MinValue, short.MaxValue) - short.MinValue);
        return ((ulong)graphic.SortingLayer << 16 | order) << DepthBits + PlaceBits | (ulong)DepthOf(feet) << PlaceBits | (uint)place;
    }

    /// <summary>Larger for what stands lower. The bits of a float grow with it, once the sign is taken care of.</summary>
    private static uint DepthOf(float feet)
    {
        var bits = BitConverter.SingleToUInt32Bits(-feet);
        bits ^= (uint)((int)bits >> 31) | 0x80000000;
        return bits >> 32 - DepthBits;
    }

    private void Compact()
    {
        if (_holes == 0)
        {
            return;
        }
        _holes = 0;
        var kept = 0;
        for (var i = 0; i < _graphics.Count; i++)
        {
            if (_graphics[i] is { } graphic)
            {
                graphic.ListIndex = kept;
                _graphics[kept++] = graphic;
            }
        }
        _graphics.RemoveRange(kept, _graphics.Count - kept);
    }
}

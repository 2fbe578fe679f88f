/*
 * Draws small worlds through a SceneView into a DrawList and checks the sequence, transparency,
 * position and shape of what comes out. Most tests place sprites with Add and read their names
 * back with Drawn, where a later name covers an earlier one. The two helpers share _names: a
 * sprite's number in that list is written into its texture coordinates and read again from the
 * vertices. Lines and the shaken view are checked on the vertices and commands themselves.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>What covers what in the world, and how figures of several pictures hold together.</summary>
public sealed class WorldDrawingTests
{
    private readonly ManualTime _time = new();
    private readonly World _world;
    private readonly SceneView _view;
    private readonly DrawList _list = new();

    public WorldDrawingTests()
    {
        _world = new World(_time);
        _view = new SceneObject("view", world: _world).Add<SceneView>();
    }

    [Fact]
    public void Layer_then_order_then_height_of_the_feet_decide_what_covers_what()
    {
        Add("text", y: 9, layer: SortingLayer.TextUp);
        Add("preview", y: -9, layer: SortingLayer.Base);
        Add("high order", y: 5, order: 2);
        Add("near", y: -1);
        Add("far", y: 1);
        Add("below all", y: -9, order: -3);

        // The layer counts before the order: the preview has order 0 and still comes after order
        // 2, because its layer is Base. Within one layer and order the higher feet are drawn
        // first, so y 1 comes before y -1.
        Assert.Equal(["below all", "far", "near", "high order", "preview", "text"], Drawn());
    }

    [Fact]
    public void A_tall_picture_is_placed_by_its_feet_and_not_by_its_middle()
    {
        // The tower is 120 high and the monster 40, so the tower's lower edge is the lower one
        // although its middle lies 0.5 higher. Sorted by the middle, the tower would come first.
        Add("tower", y: 0.5f, height: 3);
        Add("monster", y: 0);

        Assert.Equal(["monster", "tower"], Drawn());
    }

    [Fact]
    public void Equal_places_keep_the_sequence_in_which_they_were_made_when_others_go()
    {
        for (var i = 0; i < 40; i++)
        {
            // Only two heights occur, so forty sprites make two large sets of equals: the odd ones
            // at y 1, drawn first, and the even ones at y 0.
            Add($"{i:00}", y: i % 2);
        }
        _world.Find("05")!.Destroy();
        _world.Find("08")!.SetActive(false);
        // Switching off and on counts as arriving anew, so 08 moves to the end of its equals,
        // while the others close up round the missing 05.
        _world.Find("08")!.SetActive(true);

        string[] expected = [.. Enumerable.Range(0, 40).Where(i => i % 2 == 1 && i != 5).Select(i => $"{i:00}"),
            .. Enumerable.Range(0, 40).Where(i => i % 2 == 0 && i != 8).Select(i => $"{i:00}"), "08"];
        Assert.Equal(expected, Drawn());
    }

    [Fact]
    public void No_other_figure_comes_between_the_pictures_of_a_group()
    {
        var monster = new SceneObject("monster", world: _world);
        monster.Add<SpriteGroup>();
        Add("hat", y: 2, parent: monster, order: 1);
        Add("body", y: 0, parent: monster);
        Add("eyes", y: 1, parent: monster);
        Add("behind", y: 1.5f);
        Add("in front", y: -1);

        // The eyes lie higher than the body and would be drawn before it outside a group, but here
        // they follow it. The hat was made first and comes last by its order. The two strangers
        // stay wholly before or after the three.
        Assert.Equal(["behind", "body", "eyes", "hat", "in front"], Drawn());
    }

    [Fact]
    public void Pictures_join_and_leave_a_group_with_their_parents_and_with_the_group_itself()
    {
        var monster = new SceneObject("monster", world: _world);
        var group = monster.Add<SpriteGroup>();
        // An invisible group draws nothing, so whether the hat is drawn tells whether it belongs
        // to the group.
        group.Alpha = 0;
        var rider = new SceneObject("rider", world: _world);
        Add("hat", y: 0, parent: rider);
        Assert.Equal(["hat"], Drawn());

        rider.SetParent(monster);
        Assert.Empty(Drawn());

        // The hat is still a child of the monster here; only the group has stopped working.
        group.SwitchedOn = false;
        Assert.Equal(["hat"], Drawn());

        group.SwitchedOn = true;
        rider.SetParent(null);
        Assert.Equal(["hat"], Drawn());
    }

    [Fact]
    public void A_group_fades_each_picture_on_top_of_its_own_transparency()
    {
        var monster = new SceneObject("monster", world: _world);
        monster.Add<SpriteGroup>().Alpha = 0.5f;
        Add("shadow", y: 0, parent: monster).Colour = Colour.White.WithAlpha(0.5f);

        Assert.Equal(["shadow"], Drawn());
        // Half of a half is a quarter, and 0.25 * 255 = 63.75 comes out as 64. The transparency
        // sits in the top eight bits of the colour.
        Assert.Equal(64u, _list.Vertices[0].Colour >> 24);
    }

    [Fact]
    public void A_second_group_on_one_object_changes_nothing()
    {
        var monster = new SceneObject("monster", world: _world);
        monster.Add<SpriteGroup>();
        monster.Add<SpriteGroup>();
        Add("body", y: 0, parent: monster);
        Assert.Equal(["body"], Drawn());
    }

    [Fact]
    public void A_shaken_view_moves_the_picture_and_nobody_in_it()
    {
        Add("tower", y: 0);
        Drawn();
        // Taken from a first drawing without any shake, as the measure for the second.
        var (corner, still) = (_list.Vertices[0].Position, _list.Commands[0].View);
        var seen = _view.Camera.ToScreen(corner);
        _view.Offset = new Vector2(3, 0);
        _view.Magnification = 2;
        Drawn();

        // Neither the vertices nor the camera's answer may change, so whatever asks for a place on
        // the screen gets the same one during a shake.
        Assert.Equal((corner, seen), (_list.Vertices[0].Position, _view.Camera.ToScreen(corner)));
        // Magnified first and shifted afterwards, and only then put through the still view. The
        // other way round the shift would be doubled to 6.
        var expected = Vector2.Transform(corner * 2 + new Vector2(3, 0), still);
        Assert.Equal(0, Vector2.Distance(expected, Vector2.Transform(corner, _list.Commands[0].View)), 0.0001f);
    }

    [Fact]
    public void Sprites_with_values_of_their_own_share_a_draw_call()
    {
        var material = new Material("Dissolve");
        for (var i = 0; i < 3; i++)
        {
            var sprite = Add($"{i}", y: -i);
            sprite.Material = material;
            sprite.MaterialValue = i / 4f;
        }
        Drawn();
        Assert.Equal(1, _list.CommandCount);
        // Each quad has four vertices, so 0, 4 and 8 are the first corners of the three sprites.
        // The value travels in the vertex and not in the material, which is why one call is
        // enough.
        Assert.Equal([0, 0.25f, 0.5f], new[] { 0, 4, 8 }.Select(corner => _list.Vertices[corner].Extra.Y));
    }

    [Fact]
    public void A_line_keeps_its_width_round_corners_and_has_no_gaps()
    {
        // The object stands away from the origin to show that the points are taken as they are:
        // the corners expected below do not contain the 50.
        var line = new SceneObject("line", world: _world) { Position = new Vector2(50, 50) }.Add<LineRenderer>();
        line.Width = 2;
        _list.Clear();
        _view.Draw(_list);
        Assert.Equal(0, _list.QuadCount);

        line.Points.AddRange([new(0, 0), new(10, 0), new(10, 10)]);
        _view.Draw(_list);
        // Half the width is 1, so the edges run one to each side of the points. At the bend both
        // quads use the same two corners, (9, 1) and (11, -1), which leaves no gap and keeps the
        // width.
        Vector2[] corners = [new(0, -1), new(0, 1), new(9, 1), new(11, -1), new(11, -1), new(9, 1), new(9, 10), new(11, 10)];
        Assert.All(corners.Zip(_list.Vertices.ToArray()), pair => Assert.Equal(0, Vector2.Distance(pair.First, pair.Second.Position), 0.001f));

        // Straight back, and the head still at the point where it set out.
        line.Points.AddRange([new(10, 0), new(10, 0)]);
        _list.Clear();
        _view.Draw(_list);
        // At a turn straight back the two edges are parallel and have no crossing to use as a
        // corner, and the doubled point gives a piece without direction. The farthest point lies
        // 14.14 from the origin, so 16 leaves room for the width but not for a spike.
        Assert.All(_list.Vertices.ToArray(), vertex => Assert.InRange(vertex.Position.Length(), 0, 16));
    }

    [Theory]
    [InlineData(2, 5)]
    [InlineData(6, 2)]
    [InlineData(30, 1)]
    public void A_line_can_repeat_its_picture(float pictureLength, int pictures)
    {
        var line = new SceneObject("line", world: _world).Add<LineRenderer>();
        line.PictureLength = pictureLength;
        line.Points.AddRange([new(0, 0), new(10, 0)]);
        _view.Draw(_list);
        // A line of 10 holds five pictures of 2. With 6 it takes two, and a picture of 30 is still
        // drawn once.
        Assert.Equal(pictures, _list.QuadCount);
        // However the pictures divide, the last one ends where the line ends.
        Assert.Equal(10, _list.Vertices.ToArray().Max(static vertex => vertex.Position.X), 0.001f);
    }

    // Each picture has its own strip of the texture, by which it is found again among the vertices.
    private readonly List<string> _names = [];
    private readonly Texture _texture = new("test", 4, 4, new byte[4 * 4 * 4]);

    private SpriteRenderer Add(
        string name, float y, int order = 0, SortingLayer layer = SortingLayer.Default, SceneObject? parent = null, float height = 1)
    {
        var made = new SceneObject(name, parent, world: _world) { Position = new Vector2(0, y) };
        var sprite = made.Add<SpriteRenderer>();
        sprite.Sprite = new Sprite
        {
            Name = name,
            Texture = _texture,
            Uv = new Vector4(_names.Count, 0, _names.Count + 1, 1),
            Size = new Vector2(40, 40 * height),
        };
        sprite.Order = order;
        sprite.SortingLayer = layer;
        // Added only after the texture coordinates were made from the count, so that the number
        // and the place in the list agree.
        _names.Add(name);
        return sprite;
    }

    private List<string> Drawn()
    {
        _list.Clear();
        _view.Draw(_list);
        var drawn = new List<string>();
        for (var quad = 0; quad < _list.QuadCount; quad++)
        {
            // The first corner of each quad carries the sprite's number as U: the third sprite
            // made has 2 there and is found as _names[2].
            drawn.Add(_names[(int)_list.Vertices[quad * 4].Uv.X]);
        }
        return drawn;
    }
}

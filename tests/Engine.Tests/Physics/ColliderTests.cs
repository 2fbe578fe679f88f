/*
 * Checks the geometry of Shape and the searches that World.Colliders offers over it. Pairs of
 * shapes are tested for overlap first, then Find and FindAlong on a few colliders whose answers
 * can be worked out by hand. Two tests with random shapes compare the fast answer with a slow one:
 * the search with a walk over all colliders, and Meets with many small steps. Their random numbers
 * start from fixed seeds, so a failure can be repeated.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ColliderTests
{
    private readonly World _world = new(new ManualTime());

    private static Shape Circle(float x, float y, float radius) => Shape.Circle(new Vector2(x, y), radius);

    private static Shape Box(float x, float y, float width, float height, float turn = 0) => Shape.Box(new Vector2(x, y), new Vector2(width, height), turn);

    /// <summary>
    /// Touching counts as overlap. The circle at (3, 2) is √2 = 1.4142 from the box's corner (2,
    /// 1), so radius 1.41 misses and 1.4143 reaches it. A box of side 2 turned by 45 reaches 1.414
    /// sideways: from 2.4 it gets to 0.986, inside the edge at 1. The long beam runs along the
    /// diagonal through the origin and passes the box at (2, 0) at a distance of 1.414.
    /// </summary>
    public static TheoryData<string, Shape, Shape, bool> Pairs => new()
    {
        { "circles that touch", Circle(0, 0, 1), Circle(3, 0, 2), true },
        { "circles apart", Circle(0, 0, 1), Circle(3.01f, 0, 2), false },
        { "a point on the edge of a circle", Circle(1, 1, 2), Shape.Point(new Vector2(3, 1)), true },
        { "a point on the corner of a box", Box(0, 0, 4, 2), Shape.Point(new Vector2(2, 1)), true },
        { "a circle that touches a side", Box(0, 0, 4, 2), Circle(1, 2, 1), true },
        { "a circle beside a corner", Box(0, 0, 4, 2), Circle(3, 2, 1.41f), false },
        { "a circle that touches a corner", Box(0, 0, 4, 2), Circle(3, 2, 1.4143f), true },
        { "a circle inside a box", Box(0, 0, 40, 40), Circle(3, 2, 1), true },
        { "boxes that touch", Box(0, 0, 2, 2), Box(2, 0, 2, 2), true },
        { "boxes apart", Box(0, 0, 2, 2), Box(2.01f, 0, 2, 2), false },
        { "a turned box whose corner reaches in", Box(0, 0, 2, 2), Box(2.4f, 0, 2, 2, 45), true },
        { "a turned box whose bounds alone overlap", Box(0, 0, 2, 2), Box(1.9f, 1.9f, 2, 2, 45), false },
        { "a long beam across a box", Box(10, 10, 40, 0.2f, 45), Box(0, 0, 1, 1), true },
        { "a long beam past a box", Box(10, 10, 40, 0.2f, 45), Box(2, 0, 1, 1), false },
    };

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Shapes_overlap_up_to_the_touching_edge(string what, Shape one, Shape other, bool expected)
    {
        Assert.True(expected == one.Overlaps(other), what);
        // The two shapes may be of different kinds, and the answer must not depend on which one is
        // asked.
        Assert.True(expected == other.Overlaps(one), what + ", asked the other way");
    }

    private T Make<T>(string layer, Vector2 at, SceneObject? parent = null) where T : Collider, new()
    {
        // The layer's name also serves as the object's name.
        var made = new SceneObject(layer, parent, world: _world) { Position = at, Layer = Layers.Of(layer) };
        return made.Add<T>();
    }

    [Fact]
    public void Finds_in_the_order_of_activation_where_everything_is_now()
    {
        var group = new SceneObject("group", world: _world);
        var first = Make<CircleCollider>("Enemy", new Vector2(1, 0), group);
        var second = Make<BoxCollider>("Enemy", new Vector2(-1, 0));
        var third = Make<CircleCollider>("Enemy", new Vector2(0, 1));
        Make<CircleCollider>("Pickup", Vector2.Zero);
        var enemies = Layers.Mask("Enemy");
        var buffer = new Collider[3];

        Assert.Equal(3, _world.Colliders.Find(Circle(0, 0, 1), enemies, buffer));
        // The sequence is that of activation and not of distance, so callers get the same one each
        // time.
        Assert.Equal([first, second, third], buffer);
        // Three would match, but the search stops when the buffer is full and returns how many it
        // wrote.
        Assert.Equal(2, _world.Colliders.Find(Circle(0, 0, 1), enemies, buffer.AsSpan(0, 2)));

        // Moved through its parent, grown, switched off and on, and put on another layer, all without a frame in between.
        group.Position = new Vector2(30, 30);
        // Moving the group takes first along to (31, 30), out of the circle, although first itself
        // was not touched.
        Assert.Equal(2, _world.Colliders.Find(Circle(0, 0, 1), enemies, buffer));
        // From (31, 30) the origin is about 43 away, so a radius of 100 covers the searched circle
        // again.
        first.Radius = 100;
        second.Object.SetActive(false);
        second.Object.SetActive(true);
        third.Object.Layer = Layers.Of("Pickup");
        var found = new List<Collider>();
        _world.Colliders.Find(Circle(0, 0, 1), enemies, found);
        // Third has left the layer. Second was activated anew, which places it after first, where
        // it already was.
        Assert.Equal([first, second], found);
        first.Object.Layer = Layers.Of("Pickup");
        Assert.Equal(3, _world.Colliders.Find(Circle(0, 0, 1), Layers.Mask("Pickup"), buffer));
        // The third one found is the collider made on Pickup at the start. Only the sequence of
        // the two that changed their layer is looked at.
        Assert.Equal([first, third], buffer.Where(collider => collider == first || collider == third));
        Assert.Equal(1, _world.Colliders.Find(Circle(0, 0, 1), enemies, buffer));
        first.Object.Destroy();
        Assert.Equal(2, _world.Colliders.Find(Circle(0, 0, 1), Layers.Mask("Pickup"), buffer));
    }

    [Fact]
    public void Shape_follows_offset_scale_and_turn()
    {
        var parent = new SceneObject("parent", world: _world) { Scale = new Vector2(2, 2), Rotation = 90 };
        var box = Make<BoxCollider>("Enemy", new Vector2(1, 0), parent);
        box.Size = new Vector2(4, 1);
        box.Offset = new Vector2(1, 0);
        // Two to the right in a parent that is turned to the left and doubled: up by four.
        Assert.Equal(0, Vector2.Distance(new Vector2(0, 4), box.Centre), 4);
        // The size 4 by 1 is doubled and turned to 2 wide and 8 high, so round (0, 4) the box
        // covers x from -1 to 1 and y from 0 to 8. The first point lies just inside a corner, the
        // second just outside the right edge.
        Assert.True(box.Shape.Overlaps(Shape.Point(new Vector2(0.9f, 7.9f))));
        Assert.False(box.Shape.Overlaps(Shape.Point(new Vector2(1.1f, 4))));
        var circle = Make<CircleCollider>("Enemy", Vector2.Zero, parent);
        circle.Object.Scale = new Vector2(-3, 1);
        // A circle stays a circle under uneven scale and takes the larger amount without its sign:
        // 3 times the parent's 2 is 6, which makes a reach of 3 from a radius of 0.5.
        Assert.Equal(3, circle.Shape.Reach, 4);
    }

    /// <summary>A crowd moves about, also far outside the grid; every answer is compared with asking each collider by itself.</summary>
    [Fact]
    public void Grid_finds_the_same_as_a_walk_over_all()
    {
        var random = new Random(7);
        // Spreads evenly round the origin: a range of 20 gives -10 to 10.
        Vector2 Anywhere(float range) => new((random.NextSingle() - 0.5f) * range, (random.NextSingle() - 0.5f) * range);
        var crowd = new List<Collider>();
        for (var i = 0; i < 200; i++)
        {
            crowd.Add(i % 3 == 0 ? Make<BoxCollider>("Enemy", Anywhere(20)) : Make<CircleCollider>("Enemy", Anywhere(20)));
            // Every fiftieth may grow up to eight times, so that some colliders are much larger
            // than the rest.
            crowd[i].Object.Scale = new Vector2(random.NextSingle() * (i % 50 == 0 ? 8 : 2));
        }
        var found = new List<Collider>();
        var total = 0;
        for (var round = 0; round < 2000; round++)
        {
            var moved = crowd[random.Next(crowd.Count)].Object;
            // Most moves stay in the crowd, and every tenth may go as far as 200 from the origin.
            moved.Position = Anywhere(round % 10 == 0 ? 400 : 20);
            moved.Rotation = random.Next(360);
            var centre = Anywhere(round % 7 == 0 ? 400 : 20);
            var area = round % 2 == 0 ? Shape.Circle(centre, random.NextSingle() * 5) : Shape.Box(centre, Vector2.Abs(Anywhere(20)), random.Next(360));
            found.Clear();
            _world.Colliders.Find(area, -1, found);
            // The crowd was activated in the sequence of this list and is only moved and turned
            // since, so the walk gives the expected sequence too. The mask -1 has every bit set
            // and leaves no layer out.
            Assert.Equal(crowd.Where(collider => area.Overlaps(collider.Shape)), found);
            total += found.Count;
        }
        // Guards the test itself: if nearly every search found nothing, the comparisons above
        // would prove little.
        Assert.True(total > 10_000);
    }

    [Fact]
    public void What_a_line_and_a_falling_box_meet_comes_nearest_first()
    {
        var far = Make<CircleCollider>("Enemy", new Vector2(0, -6));
        var near = Make<BoxCollider>("Enemy", new Vector2(0.9f, -3));
        var touched = Make<CircleCollider>("Enemy", new Vector2(0, 0.2f));
        Make<CircleCollider>("Pickup", new Vector2(0, -2));
        var met = new List<Encounter>();
        _world.Colliders.FindAlong(Box(0, 0, 1, 1), new Vector2(0, -10), Layers.Mask("Enemy"), met);
        // The falling box has its lower edge at -0.5. It already overlaps the first circle, hence
        // 0; the box below has its top at -2.5, hence 2; the last circle has its top at -5.5,
        // hence 5. The one on Pickup is left out by the mask.
        Assert.Equal([(touched, 0f), (near, 2), (far, 5)], met.Select(x => (x.Collider, MathF.Round(x.Distance, 4))));

        met.Clear();
        _world.Colliders.FindAlong(Shape.Point(new Vector2(0, -1)), new Vector2(0, -4.6f), -1 & ~Layers.Mask("Pickup"), met);
        // The point falls from -1 to -5.6 and meets the circle's top at -5.5, after 4.5. It passes
        // the box, whose left edge is at 0.4.
        Assert.Equal([new Encounter(far, 4.5f)], met);
        met.Clear();
        // A way of no length still finds what lies at the start, at distance 0.
        _world.Colliders.FindAlong(Shape.Point(new Vector2(0, -6)), Vector2.Zero, -1, met);
        Assert.Equal([new Encounter(far, 0)], met);
    }

    /// <summary>Compares with small steps along the way.</summary>
    [Fact]
    public void A_way_ends_where_the_shapes_begin_to_overlap()
    {
        const int steps = 2000;
        var random = new Random(3);
        Vector2 Anywhere() => new(random.NextSingle() * 8 - 4, random.NextSingle() * 8 - 4);
        // Gives back a function and not a shape, so that one mover of fixed size and turn can be
        // placed anywhere along its way.
        Func<Vector2, Shape> Any()
        {
            var (size, turn) = (Vector2.Abs(Anywhere()), random.Next(360));
            return random.Next(3) switch
            {
                0 => Shape.Point,
                1 => at => Shape.Circle(at, size.X / 2),
                _ => at => Shape.Box(at, size, turn),
            };
        }
        var meetings = 0;
        for (var round = 0; round < 300; round++)
        {
            var (from, way, mover) = (Anywhere(), Anywhere() * 2, Any());
            var other = Any()(Anywhere());
            Shape MoverAt(float part) => mover(from + way * part);
            // The slow answer: the first of 2001 evenly spaced places at which the shapes overlap,
            // as a part of the way from 0 to 1, or nothing.
            var walked = Enumerable.Range(0, steps + 1).Select(step => step / (float)steps).Where(part => MoverAt(part).Overlaps(other)).Take(1).ToList();
            var met = MoverAt(0).Meets(other, way);
            if (walked.Count == 0)
            {
                // It may have grazed the other between two steps.
                Assert.True(met is null || MoverAt(met.Value + 0.5f / steps).Meets(other, way / steps) is not null);
                continue;
            }
            // The true meeting lies between the step found and the one before, so the two may
            // differ by one step, 1 / 2000. The extra hundredth allows for rounding.
            Assert.Equal(walked[0], met!.Value, 1.01f / steps);
            meetings++;
        }
        // Both outcomes must be common: at least 50 of the 300 rounds meet, and at least 50 do
        // not.
        Assert.InRange(meetings, 50, 250);
    }
}

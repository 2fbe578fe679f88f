/*
 * Checks that an object's world position and its collider keep up with changes made anywhere above
 * it. A random tree of twelve objects is turned, moved and hung elsewhere for 3000 rounds, and
 * after each change one object picked by chance is compared with PlaceOf, which works the place
 * out anew from local values. An object may thus go unasked through many changes. The fixed seed
 * makes a failing round come again.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PlacementTests
{
    /// <summary>Whoever is asked only now and then must have heard of all moves above him, and so must his collider.</summary>
    [Fact]
    public void Everybody_is_where_all_above_have_brought_him()
    {
        World world = new(new ManualTime());
        Random luck = new(7);
        List<SceneObject> all = [new("0")];
        for (var i = 1; i < 12; i++)
        {
            // Next(i) gives 0 to i - 1, so a parent stands earlier in the list than its child and
            // the tree starts without a ring.
            all.Add(new($"{i}", all[luck.Next(i)]));
        }
        all.ForEach(static one => one.Add<CircleCollider>());
        for (var round = 0; round < 3000; round++)
        {
            var number = luck.Next(all.Count);
            switch (luck.Next(5))
            {
                case 0: all[number].Rotation = luck.Next(360); break;
                // Only below an earlier one, so that nobody comes below himself.
                case 1 when number > 0: all[number].SetParent(all[luck.Next(number)]); break;
                default: all[number].Position = new Vector2(luck.Next(-4, 5), luck.Next(-4, 5)); break;
            }

            var asked = all[luck.Next(all.Count)];
            var place = PlaceOf(asked);
            if (luck.Next(4) == 0)
            {
                List<Collider> found = [];
                world.Colliders.Find(Shape.Point(place), -1, found);
                Assert.Contains(asked.Get<Collider>(), found);
            }
            Assert.True(Vector2.Distance(place, asked.WorldPosition) < 0.001f, $"round {round}, {asked.Path}");
        }
    }

    private static Vector2 PlaceOf(SceneObject asked)
    {
        var place = Vector2.Zero;
        for (var at = asked; at is not null; at = at.Parent)
        {
            // Turns the offset gathered so far by this object's rotation, then adds its position.
            // A child at (1, 0) below a parent at (2, 0) turned by 90 degrees comes to (2, 0) +
            // (0, 1) = (2, 1).
            place = at.Position + Vector2.Transform(place, Matrix3x2.CreateRotation(at.Rotation * MathF.PI / 180));
        }
        return place;
    }
}

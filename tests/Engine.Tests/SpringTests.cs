/*
 * Checks the motion of a Spring and the direction of a vector. The spring is followed for two
 * seconds in fine and in coarse steps, with each result fed back as the next place, because Follow
 * returns the new place and the caller keeps it.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class SpringTests
{
    [Theory]
    [InlineData(1 / 120f)]
    [InlineData(1 / 20f)]
    public void Follows_gently_arrives_and_never_swings_past(float step)
    {
        var spring = new Spring();
        var place = Vector2.Zero;
        var fastest = 0f;
        for (var time = 0f; time < 2; time += step)
        {
            var next = spring.Follow(place, new Vector2(30, 40), 0.25f, 100, step);
            // The target (30, 40) is 50 away from the start. The distance from zero may neither
            // shrink nor pass 50, apart from rounding.
            Assert.InRange(next.Length(), place.Length() - 0.001f, 50.001f);
            fastest = Math.Max(fastest, (next - place).Length() / step);
            place = next;
        }
        Assert.Equal(0, Vector2.Distance(new Vector2(30, 40), place), 0.01f);
        Assert.InRange(fastest, 40, 100);
        // A step of zero must leave the place as it is and not give NaN.
        Assert.Equal(Vector2.Zero, spring.Follow(Vector2.Zero, Vector2.One, 0.25f, 100, 0));
    }

    [Fact]
    public void No_length_has_no_direction()
    {
        Assert.Equal(Vector2.Zero, Vector2.Zero.Direction());
        Assert.Equal(new Vector2(0.6f, -0.8f), new Vector2(3, -4).Direction());
    }
}

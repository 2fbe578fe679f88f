/*
 * Checks that Chance repeats its Rules rolls after the same seed, undisturbed by Looks, and that
 * rolls spread as they should.
 */
namespace Engine.Tests;

public sealed class ChanceTests
{
    [Fact]
    public void Rules_roll_the_same_again_whatever_the_looks_do()
    {
        Chance.Seed(7);
        // ToList rolls at once. A lazy sequence would roll only when compared, after the later
        // seeds.
        var first = Enumerable.Range(0, 20).Select(_ => Chance.Rules.Below(1000)).ToList();
        Chance.Seed(7);
        var again = Enumerable.Range(0, 20).Select(_ =>
        {
            Chance.Looks.InCircle(1);
            return Chance.Rules.Below(1000);
        });
        Assert.Equal(first, again);
        Chance.Seed(8);
        Assert.NotEqual(first, Enumerable.Range(0, 20).Select(_ => Chance.Rules.Below(1000)));
    }

    [Fact]
    public void Rolls_keep_within_their_limits_and_fill_them()
    {
        Chance.Seed(1);
        var places = Enumerable.Range(0, 2000).Select(_ => Chance.Looks.InCircle(3)).ToList();
        Assert.InRange(places.Max(place => place.Length()), 2.9f, 3.0001f);
        // As many in the inner half of the area as in the outer one.
        Assert.InRange(places.Count(place => place.LengthSquared() < 4.5f), 900, 1100);
        // A quarter of 2000 is 500. The fixed seed gives the same count on each run.
        Assert.InRange(Enumerable.Range(0, 2000).Count(_ => Chance.Rules.Happens(0.25f)), 430, 570);
        Assert.DoesNotContain(false, Enumerable.Range(0, 2000).Select(_ => Chance.Rules.Happens(1)));
    }
}

using System.Numerics;

namespace Engine;

/// <summary>
/// Luck, in two streams: what only looks better for it never changes how the rules roll. With the same seed the rules roll the same
/// again.
/// </summary>
public sealed class Chance
{
    private const int Steps = 1 << 24;

    private Random _random;

    private Chance(int seed) => _random = new Random(seed);

    /// <summary>For all that decides something.</summary>
    public static Chance Rules { get; } = new(Random.Shared.Next());

    /// <summary>For what is only seen or heard.</summary>
    public static Chance Looks { get; } = new(Random.Shared.Next());

    /// <summary>Starts both streams anew, each with rolls of its own.</summary>
    public static void Seed(int seed)
    {
        Rules._random = new Random(seed);
        Looks._random = new Random(~seed);
    }

    /// <summary>From 0 to 1, both of them possible.</summary>
    public float Roll() => _random.Next(Steps + 1) / (float)Steps;

    /// <summary>A probability of 1 or more always happens.</summary>
    public bool Happens(float probability) => probability >= Roll();

    /// <summary>A whole number from 0 up to, but without, the limit.</summary>
    public int Below(int limit) => _random.Next(limit);

    public float Between(float least, float most) => least + (most - least) * Roll();

    public Vector2 InCircle(float radius)
    {
        var (sin, cos) = MathF.SinCos(Roll() * MathF.Tau);
        return new Vector2(cos, sin) * (radius * MathF.Sqrt(Roll()));
    }

    public void Shuffle<T>(T[] items) => _random.Shuffle(items);

    public T OneOf<T>(IReadOnlyList<T> choices) => choices[Below(choices.Count)];
}

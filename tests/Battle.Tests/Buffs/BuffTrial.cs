using Game;

namespace Battle.Tests;

/// <summary>What rows of a kind promise: with these values of a row, what is measured changes like this.</summary>
/// <param name="Measure">Of somebody who has the boost, or of the hero when the battle holds it.</param>
public sealed record BuffTrial(float[] Values, Func<double, double> Change, Func<BuffBoard, UnitAttributes, double> Measure)
{
    /// <summary>The rows, by those who get the boost.</summary>
    public int[] Tower { get; init; } = [];

    public int[] AllTowers { get; init; } = [];

    public int[] Hero { get; init; } = [];

    public int[] HeroAndTower { get; init; } = [];

    /// <summary>Held by the battle.</summary>
    public int[] Battle { get; init; } = [];

    public IEnumerable<(int Id, BuffTargetType Target)> Rows =>
    [
        .. Tower.Select(static id => (id, BuffTargetType.Tower)), .. AllTowers.Select(static id => (id, BuffTargetType.AllTower)),
        .. Hero.Select(static id => (id, BuffTargetType.Role)), .. HeroAndTower.Select(static id => (id, BuffTargetType.RoleAndTower)),
        .. Battle.Select(static id => (id, BuffTargetType.Passive)),
    ];

    public static Func<double, double> Times(double factor) => before => before * factor;

    public static Func<double, double> Plus(double more) => before => before + more;

    /// <summary>Nothing happens without it.</summary>
    public static Func<double, double> From0To(double value) => before => before == 0 ? value : double.NaN;
}

using Game;

namespace Battle.Tests;

/// <summary>What boosts of a kind promise. The numbers come from their English text, as players read it.</summary>
/// <param name="Promise">What is measured becomes this, by the numbers of the text in their order and by what it was before.</param>
/// <param name="Measure">Of somebody who has the boost, or of the hero when the battle holds it.</param>
public sealed record BuffTrial(Func<double[], double, double> Promise, Func<BuffBoard, UnitAttributes, double> Measure)
{
    /// <summary>In place of the row's own, which would take too long or hide something.</summary>
    public float[]? Values { get; init; }

    /// <summary>Words without which the text would promise something else. Only those that are told here may speak of something basic.</summary>
    public string? Says { get; init; }

    /// <summary>The rows, by those who get the boost.</summary>
    public int[] Tower { get; init; } = [];

    public int[] AllTowers { get; init; } = [];

    public int[] Hero { get; init; } = [];

    public int[] HeroAndTower { get; init; } = [];

    public int[] Monsters { get; init; } = [];

    /// <summary>Held by the battle.</summary>
    public int[] Battle { get; init; } = [];

    /// <summary>Works while a card is in the player's hand.</summary>
    public int[] Cards { get; init; } = [];

    /// <summary>The types of affixes that do the same.</summary>
    public int[] Affixes { get; init; } = [];

    public IEnumerable<(int Id, BuffTargetType Target)> Rows =>
    [
        .. Tower.Select(static id => (id, BuffTargetType.Tower)), .. AllTowers.Select(static id => (id, BuffTargetType.AllTower)),
        .. Hero.Select(static id => (id, BuffTargetType.Role)), .. HeroAndTower.Select(static id => (id, BuffTargetType.RoleAndTower)),
        .. Monsters.Select(static id => (id, BuffTargetType.Enemy)), .. Cards.Select(static id => (id, BuffTargetType.Other)),
        .. Battle.Select(static id => (id, BuffTargetType.Passive)),
    ];

    /// <summary>Everything there is, taken so many times.</summary>
    public static Func<double[], double, double> Times(Func<double[], double> factor) => (numbers, before) => before * factor(numbers);

    public static Func<double[], double, double> Plus(Func<double[], double> more) => (numbers, before) => before + more(numbers);

    /// <summary>Nothing happens without it.</summary>
    public static Func<double[], double, double> From0To(Func<double[], double> value) => (numbers, before) => before == 0 ? value(numbers) : double.NaN;

    public static Func<double[], double, double> Plus(double more) => Plus(_ => more);

    public static Func<double[], double, double> From0To(double value) => From0To(_ => value);

    /// <summary>The first number of the text in percent more of everything.</summary>
    public static Func<double[], double, double> Harder { get; } = Times(static n => 1 + n[0] / 100);

    /// <summary>The first number of the text in percent.</summary>
    public static Func<double[], double, double> Percent { get; } = Plus(static n => n[0] / 100);

    public static Func<double[], double, double> Number { get; } = Plus(static n => n[0]);
}

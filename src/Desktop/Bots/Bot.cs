using Game;

namespace Desktop.Bots;

/// <summary>
/// Plays like a person of some skill: with the same cards on the same cells, and not faster than hands are. Rolls dice of its own, so that
/// a battle's luck is the same for all.
/// </summary>
internal abstract class Bot(int seed) : IBattlePlayer
{
    private const int StepsBetweenThoughts = 45;

    public static readonly string[] Names = ["careless", "fair", "master"];

    private int _steps;

    protected Random Dice { get; } = new(seed);

    public static Bot Named(string name, int seed) => name switch
    {
        "careless" => new CarelessBot(seed),
        "fair" => new FairBot(seed),
        "master" => new MasterBot(seed),
        _ => throw new FormatException($"Nobody plays like '{name}'. There are: {string.Join(", ", Names)}."),
    };

    public void Play(Hand hand)
    {
        Steer();
        if (_steps++ % StepsBetweenThoughts == 0 && hand.Cards.Count > 0)
        {
            PlayCard(hand);
        }
    }

    public abstract BuffBase Choose(List<BuffBase> offer);

    public bool TakesBasket(List<BuffBase> rewards, BuffBase debuff) => true;

    /// <summary>One at most: the next one has its turn soon.</summary>
    protected abstract void PlayCard(Hand hand);

    /// <summary>Leads the hero, in each step.</summary>
    protected virtual void Steer()
    {
    }
}

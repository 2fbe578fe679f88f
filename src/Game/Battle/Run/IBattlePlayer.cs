namespace Game;

/// <summary>Somebody who plays a <see cref="BattleRun"/>: a test, or one of the bots that measure the stages.</summary>
public interface IBattlePlayer
{
    /// <summary>Comes once for each sixtieth of a second, except while something is asked.</summary>
    /// <param name="hand">The same cards that people have before them.</param>
    void Play(Hand hand);

    /// <summary>One of the offered boosts.</summary>
    BuffBase Choose(List<BuffBase> offer);

    /// <summary>Whether to take an elite's basket with its price.</summary>
    bool TakesBasket(List<BuffBase> rewards, BuffBase debuff);
}

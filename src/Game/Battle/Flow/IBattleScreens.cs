using MessageStruct;

namespace Game;

/// <summary>
/// What a battle's rules show the player and ask him. The rules know no screen, so that a battle can also be played without any.
/// </summary>
public interface IBattleScreens
{
    /// <summary>A monster is at the Dewstone. The callback comes once the question is shown.</summary>
    void AskRevival(Action<IRevivalScreen> shown);

    void ShowResult(Action<IResultScreen> shown);

    /// <summary>An elite's basket: three gifts and their price, all or nothing. The game is paused until one of the answers comes.</summary>
    void OfferBossReward(List<BuffBase> rewards, BuffBase debuff, Action confirm, Action cancel);

    /// <summary>The player has tapped on a tower.</summary>
    void ExplainTower(TowerBase tower);

    void Say(string textKey);

    void SayWords(string text);

    /// <summary>The result could not be told to the server; the player can only leave.</summary>
    void ShowSettleFailed();
}

/// <summary>The question whether the battle shall go on.</summary>
public interface IRevivalScreen
{
    void SetData(int used, int usedByAd, Action payCurrency, Action adWatched, Action abandon);

    void UpdateRevivalCounts(int used, int usedByAd);

    /// <summary>A request was refused: the player may choose again.</summary>
    void UnlockInput();

    void Close();
}

/// <summary>Won or lost, and what it brings.</summary>
public interface IResultScreen
{
    bool IsOpenAnimationFinished { get; }

    /// <summary>The server has said what the battle brings.</summary>
    bool HasData { get; }

    void SetState(bool isWon);

    void SetData(Reward[]? rewards);

    /// <summary>On the picnic, where holding out is all: seconds of this time and of the best one.</summary>
    void SetTimes(int held, int best);

    /// <param name="closed">Told whether the reward was doubled.</param>
    void SetClosing(Action<bool> closed, Func<bool> canClose);
}

namespace Tables;

/// <summary>What a step of a quest counts. From <see cref="HighestStage"/> on it is what the player has reached, before that what he did.</summary>
public enum QuestCondition
{
    Visit = 1,
    Victory = 2,
    Wave = 3,
    Monster = 4,
    Leader = 5,
    Lunchbox = 6,
    StaminaUsed = 7,
    ChestOpened = 8,
    TowerRaised = 9,
    HeroRaised = 10,
    AnybodyRaised = 11,
    TalentLearned = 12,
    HensGift = 13,
    GoldStage = 14,
    ExpStage = 15,
    Challenge = 16,
    GearReforged = 17,
    StatueMade = 18,
    DiamondsSpent = 19,

    /// <summary>For the ranking alone.</summary>
    RedDiamondsSpent = 20,

    /// <summary>For the rules on playing time alone.</summary>
    MinutePlayed = 21,

    HighestStage = 31,
    PlayerLevel = 32,
    TowersOwned = 33,
    HeroesOwned = 34,
    TowerLevel = 35,
    HeroLevel = 36,

    /// <summary>Kept in seconds; quests ask for minutes.</summary>
    ChallengeTime = 37,
    ChestLevel = 38,
    GearWorn = 39,
}

namespace Tables;

/// <summary>What the number of a stage says about it. Which stages there are, <see cref="CsvGameStage"/> tells.</summary>
public static class StageIds
{
    /// <summary>Gold and experience stages: this and the difficulty, which begins with 1, make the number.</summary>
    public const int Gold = 1000;
    public const int Exp = 2000;

    public const int Challenge = 3001;

    /// <summary>The first battles, in which a new player learns the game, have the numbers after it.</summary>
    public const int Lessons = 4000;
    public const int FirstLesson = Lessons + 1;
    public const int SecondLesson = Lessons + 2;
    public const int LastLesson = Lessons + 3;

    /// <summary>The way through the valley, which begins with 1.</summary>
    public static bool IsJourney(int stage) => stage is > 0 and < Gold;

    public static bool IsLesson(int stage) => stage is > Lessons and < Lessons + 1000;

    /// <summary><see cref="Gold"/>, <see cref="Exp"/>, or 0 for all other stages.</summary>
    public static int ResourceOf(int stage) => stage switch
    {
        >= Gold and < Exp => Gold,
        >= Exp and < Challenge => Exp,
        _ => 0,
    };

    /// <summary>The player level from which on a stage is open.</summary>
    public static int LevelFor(int stage) => stage == Challenge ? 5 : ResourceOf(stage) switch
    {
        Gold => 15,
        Exp => 25,
        _ => 0,
    };
}

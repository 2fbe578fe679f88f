namespace Game;

/// <summary>How long words stay that leave by themselves.</summary>
public static class ReadingTime
{
    private const float SecondsToNotice = 1;
    private const float SecondsPerCharacter = 0.05f;

    /// <param name="least">Seconds that even a single word stays.</param>
    public static float Of(Label words, float least) => Math.Max(least, SecondsToNotice + SecondsPerCharacter * words.CharacterCount);
}

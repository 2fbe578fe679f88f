namespace Game;

/// <summary>The kinds of Arabic letters in a text. Persian is written with them.</summary>
[Flags]
public enum ArabicLetterKinds
{
    None = 0,

    /// <summary>Letters as they are typed, which take their form from their neighbours.</summary>
    BaseArabicLetters = 1,

    /// <summary>Characters that stand for one form of a letter, as older programs store them.</summary>
    PresentationArabicLetters = 2,
}

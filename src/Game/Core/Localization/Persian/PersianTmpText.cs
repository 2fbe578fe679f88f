namespace Game;

/// <summary>
/// Decides whether the text of a label runs from right to left, and keeps a price in it as the shop wrote it. Joining and ordering the
/// letters is the engine's work.
/// </summary>
public sealed partial class PersianTmpText : Component, ITextPreprocessor
{
    // Invisible characters that tell the engine how to read what follows.
    private const char ReadRight = '\u2066';
    private const char ReadLeft = '\u2067';
    private const char End = '\u2069';
    private const char AsWritten = '\u202D';

    private Label? textComponent;
    private bool forcePersian;
    private string verbatimPrice = "";

    /// <summary>What a text needs, by its letters and the language.</summary>
    public enum TextMode
    {
        None = 0,
        Shape = 1,

        /// <summary>Its letters were chosen and ordered before it came here.</summary>
        AlreadyShaped = 2,
    }

    /// <summary>True treats the text as Persian in every language, as in the list of languages.</summary>
    public void SetForcePersian(bool force)
    {
        forcePersian = force;
        textComponent?.Rebuild();
    }

    /// <summary>Wherever the price occurs in the text, it reads like this.</summary>
    public void SetVerbatimPrice(string price)
    {
        verbatimPrice = price;
        textComponent?.Rebuild();
    }

    public ReadOnlySpan<char> PreprocessText(ReadOnlySpan<char> text)
    {
        var kinds = GetArabicLetterKinds(text);
        var mode = GetTextMode(kinds);
        textComponent!.RightToLeft = mode == TextMode.Shape;
        if (mode == TextMode.AlreadyShaped)
        {
            return AsWritten + text.ToString().Replace("\n", $"\n{AsWritten}");
        }
        if (mode == TextMode.Shape && kinds.HasFlag(ArabicLetterKinds.PresentationArabicLetters))
        {
            text = NormalizePresentationForms(text.ToString());
        }
        return mode == TextMode.Shape && verbatimPrice.Length > 0 ? MarkPrice(text.ToString()) : text;
    }

    public TextMode GetTextMode(ReadOnlySpan<char> text) => GetTextMode(GetArabicLetterKinds(text));

    public TextMode GetTextMode(ArabicLetterKinds kinds)
    {
        if (kinds.HasFlag(ArabicLetterKinds.BaseArabicLetters))
        {
            return forcePersian || LocalizedUtil.Instance.m_CurrentLanguage == LanguageType.FA_IR ? TextMode.Shape : TextMode.None;
        }
        return kinds == ArabicLetterKinds.None ? TextMode.None : TextMode.AlreadyShaped;
    }

    // A change of the language lays out every text anew, so nothing else has to follow it.
    protected override void Created()
    {
        textComponent = Get<Label>();
        if (textComponent is { Preprocessor: null })
        {
            textComponent.Preprocessor = this;
        }
    }

    private string MarkPrice(string text)
    {
        var start = ContainsArabicLetter(verbatimPrice) ? ReadLeft : ReadRight;
        return text.Replace(verbatimPrice, $"{start}{verbatimPrice}{End}", StringComparison.Ordinal);
    }
}

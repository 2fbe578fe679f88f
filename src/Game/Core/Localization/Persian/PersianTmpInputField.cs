namespace Game;

/// <summary>Lets players type Persian: as soon as there are Persian letters, the text of the field begins at its right.</summary>
public sealed class PersianTmpInputField : Component, ITextPreprocessor
{
    private Label? inputText;

    public ReadOnlySpan<char> PreprocessText(ReadOnlySpan<char> text)
    {
        inputText!.RightToLeft = LocalizedUtil.Instance.m_CurrentLanguage == LanguageType.FA_IR && PersianTmpText.ContainsArabicLetter(text);
        return text;
    }

    protected override void Created()
    {
        var inputField = Get<InputField>();
        if (inputField?.Label is not { Preprocessor: null } label)
        {
            Log.Warning("PersianTmpInputField needs an input field whose label has no other preprocessor.", this);
            return;
        }
        inputText = label;
        label.Preprocessor = this;
        foreach (var placeholder in inputField.Placeholder?.GetAllBelow<Label>() ?? [])
        {
            placeholder.Object.GetOrAdd<PersianTmpText>();
        }
    }
}

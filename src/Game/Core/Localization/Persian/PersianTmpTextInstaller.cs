namespace Game;

/// <summary>Puts a <see cref="PersianTmpText"/> on every label, so that no screen has to think of Persian.</summary>
public static class PersianTmpTextInstaller
{
    /// <summary>Called once for each world, when its main scene stands.</summary>
    public static void Register()
    {
        World.Current.TextChanged += OnTextChanged;
        EventManager.removeEvent<LanguageType>(EventName.Language_Switching, OnLanguageChanged);
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, OnLanguageChanged);
        EnsureAllLoadedTexts();
    }

    /// <summary>Leaves labels alone that have a preprocessor, and those of input fields: <see cref="PersianTmpInputField"/> sees to them.</summary>
    public static void Ensure(Label? text)
    {
        if (text is { Preprocessor: null } && text.Object.GetAbove<InputField>() == null)
        {
            text.Object.GetOrAdd<PersianTmpText>();
        }
    }

    /// <summary>For new copies of templates: every label in it, hidden ones included.</summary>
    public static void Ensure(SceneObject top)
    {
        foreach (var text in top.GetAllBelow<Label>())
        {
            Ensure(text);
        }
    }

    /// <summary>Shows a price, alone or within a sentence, exactly as the shop wrote it.</summary>
    public static void SetLocalizedPrice(Label? text, string content, string price)
    {
        if (text == null)
        {
            return;
        }
        Ensure(text);
        text.Get<PersianTmpText>()?.SetVerbatimPrice(price);
        text.Text = content;
    }

    public static void SetLocalizedPrice(Label? text, string price) => SetLocalizedPrice(text, price, price);

    private static void EnsureAllLoadedTexts() => World.Current.FindAll<Label>().ForEach(Ensure);

    private static void OnLanguageChanged(LanguageType language) => EnsureAllLoadedTexts();

    // Catches labels that code made by itself.
    private static void OnTextChanged(Label text)
    {
        if (text.Preprocessor == null && LocalizedUtil.Instance.m_CurrentLanguage == LanguageType.FA_IR)
        {
            Ensure(text);
        }
    }
}

namespace Game;

/// <summary>
/// Shows its object otherwise in some languages. What a language leaves open stays as the template has it. Tools that build screens
/// can show and take over the style of each language.
/// </summary>
public abstract class LocalizedStyle<TStyle> : LocalizedComponent
    where TStyle : class, ILanguageStyle, new()
{
    public bool isUseLocalizedStyle = true;

    /// <summary>The language that tools show.</summary>
    public LanguageType previewLanguage;

    /// <summary>The first of a language counts.</summary>
    public List<TStyle> languageStyles = [];

    private TStyle m_authored = new();

    /// <summary>False where the object has nothing that a style could change.</summary>
    protected virtual bool HasTarget => true;

    public TStyle? GetStyle(LanguageType language) => languageStyles.Find(style => style.Language == language);

    public bool HasStyle(LanguageType language) => GetStyle(language) != null;

    public TStyle GetOrCreateStyle(LanguageType language)
    {
        if (GetStyle(language) is { } known)
        {
            return known;
        }
        var style = MakeStyle();
        style.Language = language;
        languageStyles.Add(style);
        return style;
    }

    /// <summary>False when the language has no style of its own; the object then looks as in its template.</summary>
    public bool ApplyLanguageStyle(LanguageType language)
    {
        Apply(m_authored);
        if (!HasTarget || GetStyle(language) is not { } style)
        {
            return false;
        }
        Apply(style);
        return true;
    }

    public bool ApplyCurrentLanguageStyle() => ApplyLanguageStyle(LocalizedUtil.Instance.m_CurrentLanguage);

    public bool ApplyPreviewLanguageStyle() => ApplyLanguageStyle(previewLanguage);

    /// <summary>Makes the object's present look the style of a language.</summary>
    public void CaptureCurrentStyle(LanguageType language)
    {
        if (HasTarget)
        {
            Capture(GetOrCreateStyle(language));
        }
    }

    public sealed override void OnLanguageChanged(LanguageType type)
    {
        if (isUseLocalizedStyle)
        {
            ApplyLanguageStyle(type);
        }
    }

    protected override void Created()
    {
        Capture(m_authored);
        base.Created();
    }

    /// <summary>What a language begins with when it gets a style of its own.</summary>
    protected abstract TStyle MakeStyle();

    protected abstract void Apply(TStyle style);

    protected abstract void Capture(TStyle style);
}

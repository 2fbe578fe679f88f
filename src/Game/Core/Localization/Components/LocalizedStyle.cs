namespace Game;

/// <summary>
/// Shows its object otherwise in some languages. What a language leaves open stays as the template has it.
/// </summary>
public abstract class LocalizedStyle<TStyle> : LocalizedComponent
    where TStyle : class, ILanguageStyle, new()
{
    /// <summary>The first of a language counts.</summary>
    public List<TStyle> languageStyles = [];

    private TStyle m_authored = new();

    public sealed override void OnLanguageChanged(LanguageType type)
    {
        Apply(m_authored);
        if (languageStyles.Find(style => style.Language == type) is { } style)
        {
            Apply(style);
        }
    }

    protected override void Created()
    {
        Capture(m_authored);
        base.Created();
    }

    protected abstract void Apply(TStyle style);

    protected abstract void Capture(TStyle style);
}

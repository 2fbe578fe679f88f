namespace Game;

/// <summary>A text or picture of a template that has its own form in each language.</summary>
public interface ILocalizedComponent
{
    /// <summary>The key that the template gives it.</summary>
    string GUID { get; }

    /// <summary>False leaves it as it is, whatever the language.</summary>
    bool IsUseLocalized { get; set; }

    void OnLanguageChanged(LanguageType type);
}

namespace Game;

/// <summary>What one language changes about an object.</summary>
public interface ILanguageStyle
{
    LanguageType Language { get; set; }
}

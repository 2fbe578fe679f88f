namespace Game;

/// <summary>A screen or a part of one that writes texts itself, and so has to write them again in another language.</summary>
public interface ILocalizedScript
{
    /// <summary>Runs for hidden ones too, after the texts and pictures of the language are there.</summary>
    void OnLanguageChanged(LanguageType type);
}

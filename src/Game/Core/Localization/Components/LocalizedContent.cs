namespace Game;

/// <summary>A component that replaces what its object shows.</summary>
public abstract class LocalizedContent : LocalizedComponent, ILocalizedComponent
{
    public string guid = "";
    public bool isUseLocalized = true;

    public string GUID => guid;

    public bool IsUseLocalized
    {
        get => isUseLocalized;
        set => isUseLocalized = value;
    }

    public sealed override void OnLanguageChanged(LanguageType type)
    {
        if (isUseLocalized)
        {
            Replace();
        }
    }

    /// <summary>Takes the text or picture of the current language, if there is one.</summary>
    protected abstract void Replace();
}

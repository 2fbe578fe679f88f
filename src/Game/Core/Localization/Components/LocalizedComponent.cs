namespace Game;

/// <summary>Brings its object in line with the language, from its creation to its end, whether one sees it or not.</summary>
public abstract class LocalizedComponent : Component
{
    protected abstract void Apply(LanguageType language);

    protected override void Created()
    {
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, Apply);
        Apply(LocalizedUtil.Instance.m_CurrentLanguage);
    }

    protected override void OnDestroyed() => EventManager.removeEvent<LanguageType>(EventName.Language_Switching, Apply);
}

namespace Game;

/// <summary>Brings its object in line with the language, from its creation to its end, whether one sees it or not.</summary>
public abstract class LocalizedComponent : Component
{
    private readonly EventManager.EventHandlerList m_eventList = [];

    public abstract void OnLanguageChanged(LanguageType type);

    protected override void Created()
    {
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, OnLanguageChanged, m_eventList);
        OnLanguageChanged(LocalizedUtil.Instance.m_CurrentLanguage);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();
}

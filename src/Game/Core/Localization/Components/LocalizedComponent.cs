namespace Game;

/// <summary>Brings its object in line with the language, from its creation to its end, whether one sees it or not.</summary>
public abstract class LocalizedComponent : Component
{
    private readonly EventManager.EventHandlerList m_eventList = [];

    protected abstract void Apply(LanguageType language);

    protected override void Created()
    {
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, Apply, m_eventList);
        Apply(LocalizedUtil.Instance.m_CurrentLanguage);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();
}

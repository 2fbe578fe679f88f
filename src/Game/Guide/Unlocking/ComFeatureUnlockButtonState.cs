namespace Game;

/// <summary>
/// The button of a part of the game that opens later: absent, locked, or open. Between its news and the news' arrival at the button it
/// only keeps its place free.
/// </summary>
public sealed class ComFeatureUnlockButtonState : Component
{
    [Authored] private string m_featureKey = "";
    [Authored] private SceneObject m_lockIcon;

    /// <summary>Everything that one sees of the button. The news shows a copy of it.</summary>
    [Authored] private Box m_contentRoot;

    /// <summary>Takes the taps while the button is locked.</summary>
    [Authored] private SceneObject m_lockBlocker;

    [Authored] private Image m_icon;
    [Authored] private Colour m_lockColor = Colour.White;

    private readonly EventManager.EventHandlerList m_eventList = [];

    public Box GetContentRoot() => m_contentRoot;

    /// <summary>Shows elsewhere how the button looks once it is open.</summary>
    public void CopyContentTo(Box place)
    {
        place.Size = m_contentRoot.Size;
        var look = m_icon.Colour;
        m_icon.Colour = Colour.White;
        foreach (var part in m_contentRoot.Object.Children)
        {
            SceneCopy.Make(part, place.Object, active: true);
        }
        m_icon.Colour = look;
    }

    private void Refresh()
    {
        var features = FeatureUnlockManager.Instance;
        var isOpen = features.IsFeatureInteractable(m_featureKey);
        var keepsPlace = !isOpen && features.IsUnlocked(m_featureKey) && features.GetLockedState(m_featureKey) == FeatureLockedState.Hidden;
        Object.SetActive(keepsPlace || features.IsFeatureVisible(m_featureKey));
        var visibility = Object.GetOrAdd<CanvasGroup>();
        visibility.Alpha = keepsPlace ? 0 : 1;
        visibility.BlocksHits = !keepsPlace;
        var isLocked = !isOpen && !keepsPlace;
        m_lockIcon.SetActive(isLocked);
        m_lockBlocker.SetActive(isLocked);
        m_icon.Colour = isLocked ? m_lockColor : Colour.White;
    }

    protected override void Created()
    {
        EventManager.addEvent<string, bool>(EventName.Feature_Unlock_Changed, OnFeatureChanged, m_eventList);
        ButtonEvent.Get(m_lockBlocker, clickEffect: false).OnClick(OnClickLocked);
        Refresh();
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void OnFeatureChanged(string featureKey, bool isOpen)
    {
        if (featureKey == m_featureKey)
        {
            Refresh();
        }
    }

    private void OnClickLocked()
    {
        FeatureUnlockManager.Instance.TellLocked(m_featureKey);
        m_lockIcon.GetBelow<UiButtonLoopMotion>()?.Play();
    }
}

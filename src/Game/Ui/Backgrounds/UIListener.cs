/*
 * Switches two objects on and off in answer to four events, through the shared helpers Show and
 * Hide. It listens only between Enabled and Disabled, so events raised while the component is off
 * are missed and not made up for later. Both targets are assigned from outside and may be null.
 */
namespace Game;

/// <summary>Shows the hall's background in the hall and the loading object while something loads.</summary>
public sealed class UIListener : Component
{
    public SceneObject? backgroundObject;
    public SceneObject? loadingObject;

    private readonly EventManager.EventHandlerList m_eventList = [];

    protected override void Enabled()
    {
        // Collecting the handlers in m_eventList lets Disabled drop them together, so that
        // switching the component on again does not register them twice.
        EventManager.addEvent(EventName.System_EnterHall, HandleHallShow, m_eventList);
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, HandleHallHide, m_eventList);
        EventManager.addEvent(EventName.UI_Loading_Show, HandleLoadingShow, m_eventList);
        EventManager.addEvent(EventName.UI_Loading_Hide, HandleLoadingHide, m_eventList);
    }

    protected override void Disabled() => m_eventList.RemoveAll();

    private void HandleHallShow() => Show(backgroundObject, nameof(backgroundObject), "green", nameof(HandleHallShow));

    /// <summary>
    /// The two numbers go unused; they are there because the event is raised with two ints.
    /// </summary>
    private void HandleHallHide(int stage, int difficulty) => Hide(backgroundObject, "yellow", nameof(HandleHallHide));

    private void HandleLoadingShow() => Show(loadingObject, nameof(loadingObject), "cyan", nameof(HandleLoadingShow));

    private void HandleLoadingHide() => Hide(loadingObject, "magenta", nameof(HandleLoadingHide));

    private static void Show(SceneObject? target, string field, string color, string handler)
    {
        if (target == null)
        {
            ZyLog.LogWarning(LogModule.Tmp, $"<color=orange>UIListener: {field} is not assigned!</color>");
            return;
        }
        ZyLog.Log(LogModule.Tmp, $"<color={color}>UIListener {handler}: Setting {target.Name} active</color>");
        target.SetActive(true);
    }

    /// <summary>
    /// Unlike Show, it passes over an unassigned target without a warning.
    /// </summary>
    private static void Hide(SceneObject? target, string color, string handler)
    {
        if (target != null)
        {
            ZyLog.Log(LogModule.Tmp, $"<color={color}>UIListener {handler}: Setting {target.Name} inactive</color>");
            target.SetActive(false);
        }
    }
}

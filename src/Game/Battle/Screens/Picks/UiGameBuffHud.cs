/*
 * Draws the buffs of two controllers, the passive one of the battle and the one of the hero's
 * unit, as one sorted row of items. Game events decide which controllers are bound; a new binding,
 * BuffHudChanged and a language switch only set m_dirty, and the next Update clears it and calls
 * Refresh once. Created binds whatever exists already, and OnDestroyed unbinds and drops the event
 * handlers.
 */
namespace Game;

/// <summary>
/// The strip of running buffs: those of the battle and those of the hero. However much changes in a frame, it is drawn anew once.
/// </summary>
public sealed class UiGameBuffHud : Component
{
    [Authored] private BuffHudItem m_template;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private readonly List<BuffBase> m_hudBuffs = [];
    private readonly List<BuffHudItem> m_items = [];
    private BuffController? m_passiveController;
    private BuffController? m_roleController;
    private bool m_dirty;

    protected override void Created()
    {
        EventManager.addEvent<SceneObject>(EventName.Game_Role_Created, _ => BindControllers(), m_eventList);
        // Lets go of the role side only; the passive controller stays bound, so its buffs remain
        // in the strip.
        EventManager.addEvent(EventName.Game_Role_Destroyed, () => Bind(m_passiveController, null), m_eventList);
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, _ => BindControllers(), m_eventList);
        EventManager.addEvent<GameOverState>(EventName.Game_Over, _ => Bind(null, null), m_eventList);
        EventManager.addEvent(EventName.System_LeaveGame, () => Bind(null, null), m_eventList);
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, _ => MarkDirty(), m_eventList);
        BindControllers();
    }

    protected override void Update()
    {
        if (m_dirty)
        {
            m_dirty = false;
            Refresh();
        }
    }

    protected override void OnDestroyed()
    {
        Bind(null, null);
        m_eventList.RemoveAll();
    }

    private void BindControllers() =>
        Bind(GameManager.Peek?.GetPassiveBuffController(), RoleManager.Peek?.m_unit?.GetBuffController());

    private void Bind(BuffController? passive, BuffController? role)
    {
        Listen(ref m_passiveController, passive);
        Listen(ref m_roleController, role);
        MarkDirty();
    }

    /// <summary>
    /// Unsubscribes before it subscribes, so binding the same controller again leaves one handler,
    /// not two. A null controller just ends the old subscription.
    /// </summary>
    private void Listen(ref BuffController? bound, BuffController? controller)
    {
        bound?.BuffHudChanged -= MarkDirty;
        bound = controller;
        bound?.BuffHudChanged += MarkDirty;
    }

    private void MarkDirty() => m_dirty = true;

    private void Refresh()
    {
        m_hudBuffs.Clear();
        m_passiveController?.GetHudBuffs(m_hudBuffs);
        m_roleController?.GetHudBuffs(m_hudBuffs);
        m_hudBuffs.Sort(CompareHudBuff);
        // The pool grows but does not shrink: after five buffs, a refresh with three fills items 0
        // to 2 and hides 3 and 4.
        while (m_items.Count < m_hudBuffs.Count)
        {
            m_items.Add(SceneCopy.Make(m_template.Object, Object).Get<BuffHudItem>()!);
        }
        for (var i = 0; i < m_items.Count; i++)
        {
            m_items[i].Object.SetActive(i < m_hudBuffs.Count);
            if (i < m_hudBuffs.Count)
            {
                m_items[i].SetBuff(m_hudBuffs[i]);
            }
        }
    }

    /// <summary>
    /// Each buff must implement IBuffHud, or the cast throws. List.Sort is not stable, so HudKey
    /// keeps buffs with equal HudSortOrder from changing places between redraws.
    /// </summary>
    private static int CompareHudBuff(BuffBase one, BuffBase other)
    {
        var (left, right) = ((IBuffHud)one, (IBuffHud)other);
        var order = left.HudSortOrder.CompareTo(right.HudSortOrder);
        return order != 0 ? order : string.CompareOrdinal(left.HudKey, right.HudKey);
    }
}

/*
 * Draws one leaf of the tree from the state that UiAbility hands to SetState, and opens the
 * talent's panel when tapped. UiAbility first calls SetParentAbility to lay the line to the parent
 * leaf, then SetState on each showing and update. A tap is broadcast as Ability_UI_Selected, which
 * every leaf hears, so choosing one clears the others. Halo and rim blink through routines that
 * start only while the leaf is running, so Enabled starts them again.
 */
using System.Numerics;

namespace Game;

/// <summary>A talent on its branch. Those that can be learned glow, and the chosen one has a blinking rim.</summary>
public sealed class UiAbilityNode : Component
{
    /// <summary>
    /// Key leaves, whose NodeBgIcon ends in 'l', get full scale; the others are drawn at 0.7 of it.
    /// </summary>
    private const float KeyIconScale = 1;
    private const float NormalIconScale = 0.7f;

    private const float GrowSeconds = 0.3f;

    [Authored] private int abilityNodeID;
    [Authored] private Image m_icon;
    [Authored] private Image m_selected;

    /// <summary>Run to the talent before this one.</summary>
    [Authored] private Image m_enableLine;
    [Authored] private Image m_disableLine;

    [Authored] private Image m_canActivity;

    private readonly EventManager.EventHandlerList m_eventList = [];
    /// <summary>
    /// Null until the first SetState that finds a row other than the root's.
    /// </summary>
    private AbilityState? m_state;
    private bool m_isSelected;
    private Routine? m_haloFlash;
    private Routine? m_selectedFlash;

    public int AbilityID => abilityNodeID;

    /// <summary>As last shown.</summary>
    public AbilityState AbilityState => m_state ?? AbilityState.UNKNOW;

    private CsvAbilityTree? Row => CsvConfigManager.GetConfig<CsvAbilityTree>(abilityNodeID);

    /// <summary>The large leaves at the ends of branches.</summary>
    public static bool IsKeyNode(string nodeBgIcon) => nodeBgIcon.EndsWith('l');

    /// <summary>The root always looks as it was drawn.</summary>
    public void SetState(AbilityState state)
    {
        if (Row is not { AbilityType: not CsvAbilityTree.Root } row)
        {
            return;
        }
        // Compared before m_state is overwritten. Only LOCK to UNLOCKED plays the growth; a talent
        // already learned when first shown comes from null and stays still.
        var isLearnedNow = m_state == AbilityState.LOCK && state == AbilityState.UNLOCKED;
        m_state = state;
        m_enableLine.Object.SetActive(state == AbilityState.UNLOCKED);
        m_disableLine.Object.SetActive(false);
        m_canActivity.Object.SetActive(state == AbilityState.LOCK);
        // Has to follow the switching of m_canActivity, whose ActiveSelf decides whether the halo
        // blinks.
        RestartHaloFlash();
        var pictures = AssetBundleManager.Instance;
        m_icon.Sprite = state == AbilityState.UNLOCKED ? pictures.GetAbilityItemIcon(row.AbilityType) : pictures.GetAbilityItemLockIcon(row.AbilityType);
        // The new sprite may have another size, so the box is fitted to it before the scale is
        // applied.
        m_icon.SetNativeSize();
        ShowSize(m_icon, row);
        ShowSize(m_selected, row);
        RefreshSelectedReveal();
        if (isLearnedNow)
        {
            Grow();
        }
    }

    /// <summary>Draws the line to the talent before this one, below all leaves.</summary>
    public void SetParentAbility(SceneObject parent)
    {
        var branch = Object.Parent!;
        var way = branch.ToLocal(parent.WorldPosition) - Object.Position;
        foreach (var line in (ReadOnlySpan<Image>)[m_enableLine, m_disableLine])
        {
            var place = line.Box!;
            // Moved to the branch before it is placed, because the leaf's position copied below is
            // relative to the branch.
            line.Object.SetParent(branch);
            line.Object.MoveToBack();
            // With the pivot at the middle of the left edge, the line starts at this leaf and
            // turns around it.
            place.Pivot = new Vector2(0, 0.5f);
            place.Size = new Vector2(way.Length(), m_enableLine.Box!.Size.Y);
            line.Object.Position = Object.Position;
            line.Object.Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
        }
    }

    public void RefreshSelectedReveal()
    {
        var isRevealed = m_isSelected || m_state == AbilityState.LOCK;
        // Read before SetActive changes it. A rim that is already blinking is left alone, so
        // repeated refreshes don't throw it back to the start.
        var wasShown = m_selected.Object.ActiveSelf;
        m_selected.Object.SetActive(isRevealed);
        if (!isRevealed || !IsRunning)
        {
            StopSelectedReveal();
        }
        else if (m_selectedFlash == null || !wasShown)
        {
            StopSelectedReveal();
            m_selectedFlash = StartRoutine(Flashing(m_selected));
        }
    }

    public void StopSelectedReveal()
    {
        m_selectedFlash?.Stop();
        m_selectedFlash = null;
    }

    protected override void Created()
    {
        ButtonEvent.Get(Object, clickEffect: false).OnClick(Select);
        EventManager.addEvent<int>(EventName.Ability_UI_Selected, OnSelected, m_eventList);
        if (Row is { } row)
        {
            m_selected.SetNativeSize();
            ShowSize(m_selected, row);
        }
        RefreshSelectedReveal();
    }

    protected override void Enabled()
    {
        RestartHaloFlash();
        RefreshSelectedReveal();
    }

    protected override void Disabled() => StopSelectedReveal();

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private static void ShowSize(Image picture, CsvAbilityTree row) =>
        picture.Object.Scale = new Vector2(IsKeyNode(row.NodeBgIcon) ? KeyIconScale : NormalIconScale);

    private void Select()
    {
        // The state is read when the panel is handed over, not at the tap, so it is the current
        // one.
        UiManager.Instance.Show<UiAbilityContent>(
            UiConfig.UiAbilityContent, content => content.ShowAbilityInfo(abilityNodeID, AbilityManager.Instance.GetAbilityNodeState(abilityNodeID)));
        EventManager.sendEvent(EventName.Ability_UI_Selected, abilityNodeID);
    }

    private void OnSelected(int id)
    {
        // An id that belongs to no leaf, such as the -1 UiAbility sends, deselects them all.
        m_isSelected = id == abilityNodeID;
        RefreshSelectedReveal();
    }

    private void RestartHaloFlash()
    {
        // The old routine is stopped first, or two would write the same alpha.
        m_haloFlash?.Stop();
        m_haloFlash = IsRunning && m_canActivity.Object.ActiveSelf ? StartRoutine(Flashing(m_canActivity)) : null;
    }

    /// <summary>A second from nothing to full, and one back.</summary>
    private IEnumerator<Wait> Flashing(Image image)
    {
        var alpha = 0f;
        var direction = 1;
        while (true)
        {
            // Alpha may overshoot before it turns: with steps of 0.25 it goes 1, 1.25, 1. Only the
            // colour is clamped.
            direction = alpha > 1 ? -1 : alpha < 0 ? 1 : direction;
            alpha += direction * Clock.Step;
            image.Colour = image.Colour.WithAlpha(Math.Clamp(alpha, 0, 1));
            yield return Wait.Frame;
        }
    }

    /// <summary>The dew runs from the talent before to this one, which then bursts open.</summary>
    private void Grow()
    {
        // Emptied first, so that the tween fills the whole line in 0.3 seconds while the icon's
        // punch lasts 0.6.
        m_enableLine.Fill = 0;
        m_enableLine.TweenFill(1, GrowSeconds);
        m_icon.Object.PunchScale(new Vector2(0.25f), GrowSeconds * 2, 3);
        AudioManager.Instance?.PlaySound("equip");
    }
}

using System.Numerics;

namespace Game;

/// <summary>
/// The five tabs at the bottom of the hall. The chosen one follows the player's taps, and every screen of a tab that other code shows.
/// </summary>
public sealed class ComBottomActionBar : Component
{
    public const int DefaultGainFocus = 2;

    private const string NotOpenYetKey = "2a677b8e-0817-4859-8b4a-e4db6d5594cd";

    private const float GainFocusDuration = 0.2f;
    private const float LoseFocusDuration = 0.2f;
    private const float PressScale = 0.9f;
    private const float PressDuration = 0.05f;
    private const float ReleaseDuration = 0.08f;
    private const float SecondsBetweenPages = 0.7f;

    /// <summary>The screens by tab. A toast stands for the one that is still to come.</summary>
    private static readonly UiConfigStruct[] configArr =
        [UiConfig.UiInventory, UiConfig.UiAbility, UiConfig.UiHallMain, UiConfig.UiToast, UiConfig.UiShop];

    private static readonly int m_placeholder = Array.IndexOf(configArr, UiConfig.UiToast);

    [Authored] private List<SceneObject> m_btns = [];
    [Authored] private List<SceneObject> m_icons = [];
    [Authored] private List<SceneObject> m_texts = [];
    [Authored] private List<SceneObject> m_light = [];
    [Authored] private Vector2 LoseFocesIconPosition = new(0, -47);
    [Authored] private Vector2 GainFocusIconPosition;
    [Authored] private Vector2 LoseFocesIconScale = Vector2.One;
    [Authored] private Vector2 GainFocusIconScale = new(1.1f);

    /// <summary>The room that tabs take in the row.</summary>
    [Authored] private float m_loseFocusWidth = 132;

    [Authored] private float m_gainFocusWidth = 192;

    private readonly EventManager.EventHandlerList m_eventList = [];

    /// <summary>The chosen tab.</summary>
    private int m_curLostFocus;

    public void Init()
    {
        for (var i = 0; i < m_btns.Count; i++)
        {
            var index = i;
            m_light[i].SetActive(false);
            var button = ButtonEvent.Get(m_btns[i], ButtonEvent.ClickEffect.None);
            button.SetClickSound(i == m_placeholder ? "notOpen" : ButtonEvent.SoundName2);
            button.OnClick(() => OnBtnClick(index));
            button.OnClickDown(() => OnBtnClickDown(index));
            button.OnClickUp(() => OnBtnClickUp(index));
        }
    }

    public void OnBtnClick(int index)
    {
        if (index == m_curLostFocus)
        {
            return;
        }
        if (index == m_placeholder)
        {
            UiToast.ShowText(NotOpenYetKey);
            m_btns[index].GetBelow<UiButtonLoopMotion>()?.Play();
            return;
        }
        PlaySwitchAnimation(index, () => ShowPage(index));
    }

    public void OnBtnClickDown(int index) => m_icons[index].TweenScale(PressScale, PressDuration);

    public void OnBtnClickUp(int index) => m_icons[index].TweenScale(ScaleOf(index), ReleaseDuration);

    /// <summary>Chooses a tab at once.</summary>
    public void SetIndex(int index)
    {
        if (index < 0 || index >= m_icons.Count)
        {
            return;
        }
        m_curLostFocus = index;
        ToggleLight(index);
        for (var i = 0; i < m_icons.Count; i++)
        {
            World.Tweens.Kill(m_icons[i]);
            m_icons[i].Position = PositionOf(i);
            m_icons[i].Scale = ScaleOf(i);
            RoomOf(i).Width = WidthOf(i);
        }
    }

    /// <param name="callback">Runs at the end; not at all when the tab is chosen already.</param>
    public void PlaySwitchAnimation(int index, Action? callback)
    {
        if (index < 0 || index >= m_icons.Count || index == m_curLostFocus)
        {
            return;
        }
        var before = m_curLostFocus;
        m_curLostFocus = index;
        ToggleLight(index);
        MoveToItsPlace(index, GainFocusDuration, Ease.OutBack);
        MoveToItsPlace(before, LoseFocusDuration, Ease.OutQuad);
        if (callback != null)
        {
            World.Tweens.Call(GainFocusDuration, callback).BoundTo(this);
        }
    }

    /// <summary>False for a screen that has no tab.</summary>
    public bool TrySwitchToUi(UiConfigStruct screen)
    {
        var index = GetIndex(screen);
        if (index < 0 || index == m_placeholder)
        {
            return false;
        }
        PlaySwitchAnimation(index, null);
        return true;
    }

    /// <summary>-1 for a screen that has no tab.</summary>
    public int GetIndex(UiConfigStruct screen) => Array.FindIndex(configArr, known => known.name == screen.name);

    /// <summary>Marks one tab only; with -1 everything stays.</summary>
    public void ToggleLight(int index)
    {
        if (index < 0)
        {
            return;
        }
        for (var i = 0; i < m_light.Count; i++)
        {
            m_light[i].SetActive(i == index);
            m_texts[i].SetActive(i == index);
        }
    }

    protected override void Created() => EventManager.addEvent<int>(EventName.ComActionBar_Jump, OnBtnClick, m_eventList);

    protected override void Enabled() => StartRoutine(PreparePages());

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    /// <summary>A page takes longer to make than a frame may last. So they are made one by one while the player still looks around.</summary>
    private static IEnumerator<Wait> PreparePages()
    {
        foreach (var page in configArr.Where(static (_, index) => index != m_placeholder))
        {
            yield return Wait.RealSeconds(SecondsBetweenPages);
            UiManager.Instance.Load<UiBase>(page);
        }
    }

    private Vector2 PositionOf(int index) => index == m_curLostFocus ? GainFocusIconPosition : LoseFocesIconPosition;

    private Vector2 ScaleOf(int index) => index == m_curLostFocus ? GainFocusIconScale : LoseFocesIconScale;

    private float WidthOf(int index) => index == m_curLostFocus ? m_gainFocusWidth : m_loseFocusWidth;

    private LayoutSize RoomOf(int index) => m_btns[index].GetOrAdd<LayoutSize>();

    private void MoveToItsPlace(int index, float seconds, Ease ease)
    {
        var icon = m_icons[index];
        var room = RoomOf(index);
        World.Tweens.Kill(icon);
        icon.TweenPosition(PositionOf(index), seconds).With(ease);
        icon.TweenScale(ScaleOf(index), seconds).With(ease);
        World.Tweens.Value(() => room.Width, width => room.Width = width, WidthOf(index), seconds, icon);
    }

    /// <summary>The page before stays until the new one is there, which may take a moment after the start.</summary>
    private void ShowPage(int index) => UiManager.Instance.Load<UiBase>(configArr[index], _ => ChangePage(index));

    private void ChangePage(int index)
    {
        if (!IsRunning || index != m_curLostFocus)
        {
            // The player has left the hall or tapped another tab meanwhile.
            return;
        }
        var screens = UiManager.Instance;
        foreach (var page in configArr)
        {
            if (page.type == UiViewType.Window && page.name != configArr[index].name && screens.IsUiValid(page))
            {
                screens.Hide(page);
            }
        }
        screens.Show<UiBase>(configArr[index]);
    }
}

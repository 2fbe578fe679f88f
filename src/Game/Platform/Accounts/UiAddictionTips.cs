/*
 * Shows one of three panels: success, failure or a free text. The two ShowContent overloads set
 * all three roots on each call, so a reused screen keeps nothing of its last showing. UiAddiction
 * uses the one with the bool, the static Show the one with the text.
 */
using MessageStruct;

namespace Game;

/// <summary>Tells whether the real name was accepted, or what the server has to say on playing time.</summary>
public sealed class UiAddictionTips : UiBase
{
    [Authored] private SceneObject m_successRoot;
    [Authored] private SceneObject m_FaliedRoot;
    [Authored] private SceneObject m_btn1;
    [Authored] private SceneObject m_btn2;
    [Authored] private SceneObject m_tipsRoot;
    [Authored] private Label m_tipsText;
    [Authored] private SceneObject m_btnExit;
    [Authored] private SceneObject m_btnClose;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btn1).OnClick(Continue);
        ButtonEvent.Get(m_btn2).OnClick(Close);
        ButtonEvent.Get(m_btnClose).OnClick(Close);
        ButtonEvent.Get(m_btnExit).OnClick(static () => EventManager.sendEvent(EventName.System_Exit_Game));
    }

    /// <summary>Opens the screen with a notice.</summary>
    /// <param name="isLast">The player can only leave.</param>
    public static void Show(string text, bool isLast = false) => UiManager.Instance.Show<UiAddictionTips>(
        UiConfig.UiAddictionTips, tips => tips.ShowContent(text, isLast));

    /// <summary>The outcome of the real-name form.</summary>
    public void ShowContent(bool isSuccess)
    {
        m_tipsRoot.SetActive(false);
        m_successRoot.SetActive(isSuccess);
        m_FaliedRoot.SetActive(!isSuccess);
    }

    public void ShowContent(string tips, bool isLast = false)
    {
        m_successRoot.SetActive(false);
        m_FaliedRoot.SetActive(false);
        m_tipsRoot.SetActive(true);
        m_tipsText.Text = tips;
        // A last notice loses its close button and switches on the EscapeKey of the exit button.
        // Both are set in either case, so that an ordinary notice undoes what a last one left
        // behind.
        m_btnClose.SetActive(!isLast);
        m_btnExit.GetOrAdd<EscapeKey>().SwitchedOn = isLast;
    }

    private void Continue()
    {
        var screens = UiManager.Instance;
        // An open real-name form means that the player came from there and still has to be logged
        // in. The form goes before the login starts; without it the button merely closes this
        // screen.
        if (screens.IsUiValid(UiConfig.UiAddiction))
        {
            screens.Hide(UiConfig.UiAddiction);
            LoginManager.Instance.Login(LoginKind.StoredSession);
        }
        Close();
    }

    private void Close() => Hide();
}

namespace Game;

/// <summary>
/// Tells something that the player has to confirm, or asks for a decision. What comes while he still reads lies over it: everything that was
/// said here gets its answer, however much came in between.
/// </summary>
public sealed class UiTips : UiBase
{
    /// <summary>What has no answer yet. The last one can be read, the others come back after it.</summary>
    private readonly List<Question> m_open = [];

    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnCancel;
    [Authored] private Label m_content;
    [Authored] private Label m_textConfirm;
    [Authored] private Label m_textCancel;

    /// <summary>Opens the dialog with one button and no way around it.</summary>
    public static void ShowNotice(string content, string buttonText, Action? confirm = null) =>
        UiManager.Instance.Show<UiTips>(UiConfig.UITips, tips =>
        {
            tips.SetContent(content, confirm);
            tips.SetButtonText(confirm: buttonText);
        });

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnClose).OnClick(OnClickClose);
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        ButtonEvent.Get(m_btnCancel).OnClick(OnClickCancel);
    }

    /// <summary>Without an action for "no" there is only one button.</summary>
    /// <param name="canClose">False where "no" must be meant: then Escape says "yes".</param>
    public void SetContent(string content, Action? confirm = null, Action? cancel = null, bool canClose = true)
    {
        // A lost line, for example, is told anew to everybody who wants to use it.
        m_open.RemoveAll(open => open.Content == content);
        m_open.Add(new(content, confirm, cancel, canClose && cancel != null, "", ""));
        ShowLast();
    }

    /// <summary>Empty texts mean the usual ones.</summary>
    public void SetButtonText(string cancel = "", string confirm = "")
    {
        m_open[^1] = m_open[^1] with { CancelText = cancel, ConfirmText = confirm };
        ShowLast();
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_open.Clear();
    }

    private void ShowLast()
    {
        var last = m_open[^1];
        m_content.Text = last.Content;
        m_btnClose.SetActive(last.CanClose);
        m_btnCancel.SetActive(last.Cancel != null);
        m_btnConfirm.GetOrAdd<EscapeKey>().SwitchedOn = !last.CanClose;
        m_textConfirm.Text = TextOr(last.ConfirmText, CommonTextKeys.Confirm);
        m_textCancel.Text = TextOr(last.CancelText, CommonTextKeys.Cancel);
    }

    private static string TextOr(string text, string usualKey) =>
        string.IsNullOrWhiteSpace(text) ? LocalizedUtil.Instance.StringHelper(usualKey) : text;

    private void OnClickClose() => Answer(static question => question.Cancel ?? question.Confirm);

    private void OnClickConfirm() => Answer(static question => question.Confirm);

    private void OnClickCancel() => Answer(static question => question.Cancel);

    private void Answer(Func<Question, Action?> choose)
    {
        var answered = m_open[^1];
        m_open.RemoveAt(m_open.Count - 1);
        try
        {
            choose(answered)?.Invoke();
        }
        finally
        {
            GoOn();
        }
    }

    private void GoOn()
    {
        if (m_open.Count == 0)
        {
            Hide();
            return;
        }
        // Nobody has asked for it with this click.
        World.Pointers.IsClicking = false;
        Get<FirstGlance>()?.Begin();
        ShowLast();
    }

    private sealed record Question(string Content, Action? Confirm, Action? Cancel, bool CanClose, string ConfirmText, string CancelText);
}

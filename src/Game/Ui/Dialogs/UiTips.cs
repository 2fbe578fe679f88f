namespace Game;

/// <summary>Tells something that the player has to confirm, or asks for a decision.</summary>
public sealed class UiTips : UiBase
{
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnCancel;
    [Authored] private Label m_content;
    [Authored] private Label m_textConfirm;
    [Authored] private Label m_textCancel;

    private Action? m_confirm;
    private Action? m_cancel;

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
    public void SetContent(string content, Action? confirm = null, Action? cancel = null)
    {
        m_content.Text = content;
        m_confirm = confirm;
        m_cancel = cancel;
        m_btnClose.SetActive(cancel != null);
        m_btnCancel.SetActive(cancel != null);
        // Then there is no other way out.
        m_btnConfirm.GetOrAdd<EscapeKey>().SwitchedOn = cancel == null;
        SetButtonText();
    }

    /// <summary>Empty texts mean the usual ones.</summary>
    public void SetButtonText(string cancel = "", string confirm = "")
    {
        m_textConfirm.Text = string.IsNullOrWhiteSpace(confirm) ? LocalizedUtil.Instance.StringHelper(CommonTextKeys.Confirm) : confirm;
        m_textCancel.Text = string.IsNullOrWhiteSpace(cancel) ? LocalizedUtil.Instance.StringHelper(CommonTextKeys.Cancel) : cancel;
    }

    private void OnClickClose() => Answer(m_cancel ?? m_confirm);

    private void OnClickConfirm() => Answer(m_confirm);

    private void OnClickCancel() => Answer(m_cancel);

    private void Answer(Action? action)
    {
        action?.Invoke();
        Hide();
    }
}

namespace Game;

/// <summary>The shop's dialog, with up to three answers. It stays until the player has chosen one or closed it.</summary>
public sealed class UiShopTips : UiBase
{
    private const string PurchaseKey = "fd1ad227-f068-495b-852d-b27e8f77d6bf";
    private const string TopUpKey = "24cc24c0-7246-45e5-bf4c-30c925136624";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnCancel;
    [Authored] private SceneObject m_btnGoto;
    [Authored] private Label m_title;
    [Authored] private Label m_content;
    [Authored] private Label m_btnConfirmText;
    [Authored] private Label m_btnCancelText;
    [Authored] private Label m_btnGotoText;
    [Authored] private UiShopOffer? m_offer;

    private Action? m_confirm;
    private Action? m_cancel;
    private Action? m_goto;

    // Whether each of the buttons closes the dialog before it does its work.
    private bool m_isAutoHide1 = true;
    private bool m_isAutoHide2 = true;
    private bool m_isAutoHide3 = true;

    /// <summary>The dialog closes by one of its own controls.</summary>
    private bool m_isClosing;

    /// <summary>Opens the dialog. Each answer is the key of a text and what follows.</summary>
    /// <param name="offer">What the question is about.</param>
    public static void Open(
        string titleKey,
        string content,
        (string Key, Action Act)? confirm = null,
        (string Key, Action Act)? cancel = null,
        (string Key, Action Act)? go = null,
        CommodityInfo? offer = null)
        => UiManager.Instance.Show<UiShopTips>(UiConfig.UiShopTips, tips =>
        {
            tips.SetTitle(Text(titleKey));
            tips.SetContent(content);
            tips.SetButtonClick(confirm?.Act, cancel?.Act, go?.Act);
            tips.SetButtonText(Text(confirm?.Key), Text(cancel?.Key), Text(go?.Key));
            tips.SetOffer(offer);
        });

    /// <summary>Asks before a currency pays for something.</summary>
    public static void AskToBuy(CommodityInfo offer, string question, Action buy) => Open(
        PurchaseKey, question, confirm: (CommonTextKeys.Confirm, buy),
        cancel: (CommonTextKeys.Cancel, static () => ZyLog.Log(LogModule.Sys, "点击取消")), offer: offer);

    /// <summary>Tells that a currency does not suffice, and leads to where there is more.</summary>
    public static void OpenNotEnough() => Open(CommonTextKeys.NotEnough, Text(TopUpKey), go: (CommonTextKeys.GoThere, UiShops.OpenRecharge));

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_mask, clickEffect: false).OnClick(CloseSelf);
        ButtonEvent.Get(m_btnClose).OnClick(CloseSelf);
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        ButtonEvent.Get(m_btnCancel).OnClick(OnClickCancel);
        ButtonEvent.Get(m_btnGoto).OnClick(OnClickGoto);
    }

    public void SetTitle(string title) => m_title.Text = title;

    public void SetContent(string content) => m_content.Text = content;

    /// <summary>A button without an action is not there.</summary>
    public void SetButtonClick(Action? confirm, Action? cancel, Action? greenBtn)
    {
        (m_confirm, m_cancel, m_goto) = (confirm, cancel, greenBtn);
        m_btnConfirm.SetActive(confirm != null);
        m_btnCancel.SetActive(cancel != null);
        m_btnGoto.SetActive(greenBtn != null);
        SetButtonClickAfterAutoHide(true, true, true);
    }

    /// <summary>To be called after <see cref="SetButtonClick"/>, for buttons that leave the dialog open.</summary>
    public void SetButtonClickAfterAutoHide(bool confirm, bool cancel, bool greenBtn) =>
        (m_isAutoHide1, m_isAutoHide2, m_isAutoHide3) = (confirm, cancel, greenBtn);

    public void SetButtonText(string? text1, string? text2, string? text3) =>
        (m_btnConfirmText.Text, m_btnCancelText.Text, m_btnGotoText.Text) = (text1 ?? "", text2 ?? "", text3 ?? "");

    public void SetOffer(CommodityInfo? offer)
    {
        m_offer?.Object.SetActive(offer != null);
        if (offer is { } shown)
        {
            m_offer?.Show(shown);
        }
    }

    public void OnClickConfirm() => Answer(m_isAutoHide1, m_confirm);

    public void OnClickCancel() => Answer(m_isAutoHide2, m_cancel);

    public void OnClickGoto() => Answer(m_isAutoHide3, m_goto);

    protected override void OnShow()
    {
        base.OnShow();
        m_isClosing = false;
    }

    protected override void OnHideActionEnd()
    {
        base.OnHideActionEnd();
        // Others clear the stage at times; the question stands all the same.
        if (!m_isClosing)
        {
            SetVisible(true);
        }
    }

    private static string Text(string? key) => key == null ? "" : LocalizedUtil.Instance.StringHelper(key);

    private void CloseSelf()
    {
        m_isClosing = true;
        Hide();
    }

    private void Answer(bool isAutoHide, Action? action)
    {
        if (isAutoHide)
        {
            CloseSelf();
        }
        action?.Invoke();
    }
}

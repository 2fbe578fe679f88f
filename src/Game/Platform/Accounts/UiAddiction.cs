/*
 * Collects a name and an 18-character identity number, checks them locally and sends them to the
 * server. Submit stops with a toast at the first check that fails. Any reply but Ret.ServerTrouble
 * opens UiAddictionTips over this form, which Submit leaves open on purpose:
 * UiAddictionTips.Continue looks for it, hides it and logs in with the stored session. A login
 * completed meanwhile closes the form through the event added in Init.
 */
using System.Text.RegularExpressions;
using MessageStruct;

namespace Game;

/// <summary>Asks for the player's real name and identity number, which the rules on playing time need.</summary>
public sealed partial class UiAddiction : UiBase
{
    private const int IdCodeLength = 18;
    private const float ToastSeconds = 0.6f;
    private const string AcceptTermsKey = "a7887441-6d01-4344-aa77-1a5d0acf772e";
    private const string InvalidKey = "6cca74ee-3f0b-4bef-b321-b5293e6f59fa";

    [Authored] private InputField m_id_code;
    [Authored] private InputField m_id_name;
    [Authored] private SceneObject m_nextBtn;
    [Authored] private Toggle m_readAgreement;
    [Authored] private Label m_agreementLink;
    [Authored] private SceneObject m_closeBtn;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_nextBtn).OnClick(Submit);
        ButtonEvent.Get(m_closeBtn).OnClick(Close);
        ButtonEvent.Get(m_readAgreement.Object);
        TextLinks.Get(m_agreementLink, linkId => LegalLinks.Open(linkId, m_uiConfig));
        ClearInputs();
        // The server may have taken the name although its answer got lost.
        EventManager.addEvent(EventName.System_On_LoginComplete, () => UiManager.Instance.HideIfOpen(config), m_eventList);
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_id_name.Select();
    }

    protected override void OnHideActionEnd() => ClearInputs();

    private void Close()
    {
        Hide();
        LoginUiHelper.ShowLoginPanel();
    }

    private void ClearInputs()
    {
        m_id_code.Text = "";
        m_id_name.Text = "";
    }

    private void Submit()
    {
        if (!m_readAgreement.IsOn)
        {
            UiToast.ShowText(AcceptTermsKey, ToastSeconds);
            return;
        }
        // Length and pattern are both needed, as the pattern sets no length: 17 digits fail the
        // first test, 18 characters with an "a" among them fail the second. The name must only not
        // be empty.
        if (m_id_code.Text.Length != IdCodeLength || !IdCode().IsMatch(m_id_code.Text) || m_id_name.Text.Length == 0)
        {
            UiToast.ShowText(InvalidKey, ToastSeconds);
            return;
        }
        // Built before the call, so what is typed while the request is under way does not change
        // it. Before the first login there is no stored id, and the device id takes its place.
        C_To_S_1101 request = new()
        {
            uuid = StoredIdentity.LocalId is { Length: > 0 } known ? known : Device.Id,
            id_name = m_id_name.Text,
            id_code = m_id_code.Text,
        };
        SocketManager.Instance.SendMsg(
            () => request,
            static reply =>
            {
                // Server trouble says nothing about the name, so the player keeps his input and
                // may try again. Otherwise a positive ret is success, and zero or less shows the
                // failed panel.
                if (reply.ret == Ret.ServerTrouble)
                {
                    UiToast.ShowReason(reply.info, CommonTextKeys.GeneralError);
                }
                else
                {
                    UiManager.Instance.Show<UiAddictionTips>(UiConfig.UiAddictionTips, tips => tips.ShowContent(reply.ret > 0));
                }
            },
            lost: static () => UiToast.ShowText(CommonTextKeys.GeneralError));
    }

    [GeneratedRegex("^[0-9xX]+$")]
    private static partial Regex IdCode();
}

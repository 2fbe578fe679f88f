/*
 * Sends the typed code to the server as C_To_S_1036 and shows the outcome as a toast. Init wires
 * the buttons, and OnClickConfirm does the rest, partly at once and partly in the reply.
 */
using MessageStruct;

namespace Game;

/// <summary>Redeems gift codes.</summary>
public sealed class UiCDK : UiBase
{
    private const string EmptyKey = "0efcdd79-477c-4bb9-bab5-57bd58987fec";
    private const string RefusedKey = "bb63e4ba-29cf-44f3-a56a-f1a8ca1d75a7";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private InputField m_inputCDK;
    [Authored] private SceneObject m_btnConfirm;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnConfirm).SetWaitMessage(EventName.Msg_CDK).OnClick(OnClickConfirm);
    }

    /// <summary>True when the server was asked.</summary>
    public bool OnClickConfirm()
    {
        // Trimmed first, so a code of blanks alone counts as empty and causes no request.
        var code = m_inputCDK.Text.Trim();
        if (code.Length == 0)
        {
            UiToast.ShowText(EmptyKey, type: UiToast.ToastType.FAILED);
            return false;
        }
        SocketManager.Instance.SendMsg(() => new C_To_S_1036 { cdk = code }, reply =>
        {
            // The field is emptied on every reply, a refusal too, so the player has to type the
            // code again.
            m_inputCDK.SetSilently("");
            // Other answers have no words for the player.
            var words = reply.ret is (>= 1 and <= 6) or Ret.ServerTrouble ? reply.info ?? "" : LocalizedUtil.Instance.StringHelper(RefusedKey);
            // Only ret 1 is a success; 2 to 6 show the server's words too, but as a failure.
            UiToast.ShowContent(words, type: reply.ret == 1 ? UiToast.ToastType.SUCCESS : UiToast.ToastType.FAILED);
        });
        return true;
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_inputCDK.Select();
    }
}

/*
 * Lets the player type a new name, checks its length here and sends it to the server. Init wires
 * the buttons and listens for changes to the user; OnShow empties the field on each opening.
 * ShowName puts the present name into the tip and the placeholder, both on opening and when a
 * change is reported. The window closes itself only after a reply with ret 1.
 */
using MessageStruct;

namespace Game;

/// <summary>Gives the player another name.</summary>
public sealed class UiRename : UiBase
{
    private const string EmptyKey = "0afdd558-2f44-4802-bfa5-9dba4e2aa535";
    private const string DoneKey = "2330b7c3-6a55-4bc6-b24c-ddda53fb49fd";
    private const string RefusedKey = "0ec02819-a4b3-4b23-80e3-966081a03c97";
    private const string TooLongKey = "4b14d4f5-c113-49b3-83c5-2c495c63444d";
    private const string PresentNameKey = "04d723f1-b1fc-4215-b4d4-d2dc1364f62b";

    private const int MaxUserNameLength = 6;
    private const string ZeroWidthSpace = "\u200b";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnCancel;
    [Authored] private InputField m_userNameInput;
    [Authored] private Label m_tipsText;
    [Authored] private Label m_placeholderText;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_userNameInput.Limit = MaxUserNameLength;
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnCancel).OnClick(() => Hide());
        ButtonEvent.Get(m_btnConfirm).SetWaitMessage(EventName.Msg_InventoryChange).OnClick(OnClickConfirm);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => ShowName(), m_eventList);
        EventManager.addEvent(EventName.Account_Username_Change, ShowName, m_eventList);
    }

    /// <summary>Without marks that nobody sees.</summary>
    public static string CleanInput(string? input) => (input ?? "").Replace(ZeroWidthSpace, "").Trim();

    /// <summary>True when the server was asked.</summary>
    public bool OnClickConfirm()
    {
        // Cleaning comes before the length check, so outer spaces and zero-width spaces neither
        // use up the limit nor reach the server: "  Ann " counts as 3.
        var name = CleanInput(m_userNameInput.Text);
        if (LocalizedUtil.Instance.m_CurrentLanguage == LanguageType.FA_IR)
        {
            name = PersianTmpText.NormalizeLogicalPresentationForms(name);
        }
        // Length counts UTF-16 units, so six plain letters pass, while a character stored as a
        // surrogate pair uses two of the six.
        if (name.Length is 0 or > MaxUserNameLength)
        {
            UiToast.ShowText(name.Length == 0 ? EmptyKey : TooLongKey, type: UiToast.ToastType.FAILED);
            return false;
        }
        // The callback keeps the name as it was sent, so later typing cannot change what is stored
        // on success.
        UserManager.SendUpdateMsg1003(name, reply =>
        {
            // Emptied after a refusal too; the window then stays open with the placeholder showing
            // the present name.
            m_userNameInput.SetSilently("");
            if (reply.ret == 1)
            {
                UserManager.Current?.SetUsername(name);
                Hide();
                UiToast.ShowText(DoneKey, type: UiToast.ToastType.SUCCESS);
            }
            else
            {
                UiToast.ShowRefusal(reply.ret, reply.info, RefusedKey, type: UiToast.ToastType.FAILED);
            }
        });
        return true;
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_userNameInput.SetSilently("");
        m_userNameInput.Select();
        ShowName();
    }

    private void ShowName()
    {
        var name = UserManager.Current?.Name ?? "";
        m_tipsText.Text = LocalizedUtil.Instance.StringHelper(PresentNameKey, name);
        m_placeholderText.Text = name;
    }
}

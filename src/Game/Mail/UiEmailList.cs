/*
 * Lists the letters and offers to claim or remove them all. OnShow draws the list from the
 * profile, and Ui_Email_Update draws it again from the list that the event carries. Both go
 * through ShowEmailList, which needs the rows made in Init.
 */
using MessageStruct;

namespace Game;

/// <summary>The player's letters.</summary>
public sealed class UiEmailList : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnAllReceive;
    [Authored] private SceneObject m_btnAllremove;
    [Authored] private SceneObject m_mailPre;
    [Authored] private SceneObject m_mailRoot;

    private Rows<UiEmail> m_mails;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        m_mails = new(m_mailPre, m_mailRoot);
        Bind(m_btnAllReceive, MailAction.ClaimAll);
        Bind(m_btnAllremove, MailAction.RemoveAll);
        EventManager.addEvent<List<MsgEmail>>(EventName.Ui_Email_Update, ShowEmailList, m_eventList);
    }

    public void ShowEmailList(List<MsgEmail> mails)
    {
        m_mails.Show(mails, static (row, mail) => row.SetData(mail));
        // One unfinished letter is enough for claiming and one finished letter for removing; an
        // empty list hides both buttons.
        m_btnAllReceive.SetActive(mails.Exists(static mail => mail.state != MailState.Done));
        m_btnAllremove.SetActive(mails.Exists(static mail => mail.state == MailState.Done));
    }

    protected override void OnShow()
    {
        base.OnShow();
        ShowEmailList(UserManager.Current?.Email ?? []);
        // The animation takes the rows just shown, so it follows ShowEmailList. An update by event
        // does not replay it.
        UiSequentialPopupAnimator.Play(m_mails.Shown.Select(static mail => mail.Object), interval: 0.05f);
    }

    private static void Bind(SceneObject button, MailAction action) =>
        ButtonEvent.Get(button).SetWaitMessage(EventName.Msg_UpdateMails).OnClick(() =>
        {
            var hasMail = UserManager.Current?.Email is { Count: > 0 };
            if (hasMail)
            {
                MailBox.Send(action, 0);
            }
            // Tells whether a request was sent; without letters none goes out, and no reply will
            // follow.
            return hasMail;
        });
}

/*
 * Draws one row of the mail list and reacts to taps on it. SetData keeps the letter, and the click
 * handlers take it from there to ask MailBox for a change or to open the letter's popup.
 */
using MessageStruct;

namespace Game;

/// <summary>A letter in the list.</summary>
public sealed class UiEmail : Component
{
    private const int PlainIcon = 1;
    private const int GiftIcon = 2;

    [Authored] private Label title;
    [Authored] private Image itemIcon;

    /// <summary>The whole row.</summary>
    [Authored] private SceneObject m_btnRead;
    [Authored] private SceneObject m_btnRemove;
    [Authored] private SceneObject m_receiveImage;
    [Authored] private SceneObject m_redPoint;

    private MsgEmail emailInfo;

    public void SetData(MsgEmail mail)
    {
        emailInfo = mail;
        title.Text = mail.title ?? "";
        itemIcon.Sprite = AssetBundleManager.Instance.GetRewardIdSprite(mail.reward_id != 0 ? GiftIcon : PlainIcon);
        m_btnRemove.SetActive(mail.state == MailState.Done);
        m_receiveImage.SetActive(mail.state == MailState.Done);
        // The dot marks whatever is not Done, so a letter that was read but not finished keeps it.
        m_redPoint.SetActive(mail.state != MailState.Done);
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_btnRead, clickEffect: false).OnClick(OnClickReadBtn);
        // The handlers are bound once and read emailInfo at the click, so they follow a later
        // SetData.
        ButtonEvent.Get(m_btnRemove).OnClick(() => MailBox.Send(MailAction.Remove, emailInfo.id));
    }

    private void OnClickReadBtn()
    {
        // The letter opens even when reporting it as read fails, because the callback ignores the
        // result.
        if (emailInfo.state == MailState.Unread)
        {
            // The list that comes back has changed the row.
            MailBox.Send(MailAction.Read, emailInfo.id, _ => Open());
        }
        else
        {
            Open();
        }
    }

    private void Open() => UiManager.Instance.Show<UiEmailInfo>(UiConfig.UiEmailInfo, letter => letter.ShowEmailInfo(emailInfo));
}

/*
 * Shows one letter's title, body and gifts and lets the player claim them. Init builds the gift
 * rows and must run before ShowEmailInfo, which stores the letter that the claim button later
 * reads.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>A letter with what came along.</summary>
public sealed class UiEmailInfo : UiBase
{
    /// <summary>The letter lists its gifts itself; other numbers name a reward.</summary>
    private const int OwnList = 99;

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;
    [Authored] private SceneObject m_receiveBtn;
    [Authored] private Label title;
    [Authored] private Label content;
    [Authored] private SceneObject rewardList;
    [Authored] private SceneObject m_item;

    private Rows<ComItem> m_gifts;
    private MsgEmail emailInfo;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        m_gifts = new(m_item, rewardList);
        ButtonEvent.Get(m_receiveBtn).SetWaitMessage(EventName.Msg_UpdateMails).OnClick(() => MailBox.Send(MailAction.Claim, emailInfo.id, isDone =>
        {
            // A failed claim leaves the letter open; MailBox has already shown the reason.
            if (isDone)
            {
                Hide();
            }
        }));
    }

    public void ShowEmailInfo(MsgEmail mail)
    {
        emailInfo = mail;
        title.Text = mail.title ?? "";
        content.Text = mail.body ?? "";
        var gifts = GiftsOf(mail);
        m_gifts.Show(gifts, ShowGift);
        // The parent is switched, not just the list, so whatever surrounds the gifts disappears
        // with them.
        rewardList.Parent!.SetActive(gifts.Count > 0);
        m_receiveBtn.SetActive(gifts.Count > 0 && mail.state != MailState.Done);
        ToStart(content.Object);
        ToStart(rewardList);
    }

    /// <summary>
    /// A reward_id of 0 means no gifts and 99 the letter's own list. Other numbers are looked up,
    /// and an entry [5, 10] becomes item 5, number 10, rarity 0, because the third value may be
    /// missing.
    /// </summary>
    private static List<Reward> GiftsOf(MsgEmail mail) => mail.reward_id switch
    {
        0 => [],
        OwnList => mail.reward_item ?? [],
        _ => [.. RewardCells.ItemsOf(mail.reward_id)
            .Select(static entry => new Reward { tid = entry[0], num = entry[1], rarity = entry.ElementAtOrDefault(2) })],
    };

    private static void ShowGift(ComItem cell, Reward gift)
    {
        cell.ShowGift(gift.tid, gift.rarity, (int)gift.num);
        cell.SetNum(null, false, false);
        // The text is made from the uncast number, and a gift without a positive number shows
        // none.
        cell.SetText(gift.num > 0 ? ComItem.GetGiftText(gift.tid, gift.num) : "");
        cell.SetTextVisible(gift.num > 0);
    }

    private static void ToStart(SceneObject list)
    {
        // Scrolling stops before the offset is reset, or leftover momentum could carry the list
        // away from its start.
        list.GetAbove<ScrollView>()?.StopMovement();
        list.Box!.Offset = Vector2.Zero;
    }
}

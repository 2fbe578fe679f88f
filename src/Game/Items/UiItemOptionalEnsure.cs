/*
 * Confirms a pick from a choice box. SetData stores the box, the reward entry and its item, and
 * Refresh draws the name, cell and question from those fields. Confirming checks the owned count
 * and sends the request; a reply of 1 closes this popup and the one that offered the choice. A
 * language change or a click reads the stored ids, so SetData has to come first.
 */
using MessageStruct;

namespace Game;

/// <summary>Asks once more before a box is given for the thing that the player chose from it.</summary>
public sealed class UiItemOptionalEnsure : UiBase, ILocalizedScript
{
    private const string QuestionKey = "4c7980e2-4900-4e22-bb05-5a3608c03408";
    private const string RefusedKey = "6901cf58-ffb3-4b4a-8164-1863f498a970";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;
    [Authored] private SceneObject m_cancelBtn;
    [Authored] private SceneObject m_ensureBtn;
    [Authored] private Label m_itemName;
    [Authored] private Label? m_itemDesc;
    [Authored] private ComItem m_comItem;

    /// <summary>The box.</summary>
    private int m_itemId;

    private int m_rewardId;
    private int m_rewardItemId;
    private int m_rewardRarity;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        ButtonEvent.Get(m_cancelBtn).OnClick(() => Hide());
        ButtonEvent.Get(m_ensureBtn).SetWaitMessage(EventName.Msg_UseItem).OnClick(OnClickEnsure);
        m_comItem.SetClickCallback(static _ => { });
    }

    public void SetData(int itemId, int rewardId, int rewardItemId, int rewardRarity)
    {
        m_itemId = itemId;
        m_rewardId = rewardId;
        m_rewardItemId = rewardItemId;
        m_rewardRarity = rewardRarity;
        Refresh();
    }

    public void RefreshEnsureDescription()
    {
        if (m_itemDesc != null)
        {
            m_itemDesc.Text = LocalizedUtil.Instance.StringHelper(QuestionKey, NameOf(m_rewardItemId), NameOf(m_itemId));
        }
    }

    public void OnLanguageChanged(LanguageType type) => Refresh();

    public void OnClickEnsure()
    {
        // Without a profile the count is also 0, so that case ends here too and no request goes
        // out.
        if (UiOptionalItemHelper.GetItemCount(m_itemId) <= 0)
        {
            UiToast.ShowText(CommonTextKeys.CannotBeUsed);
            Hide();
            return;
        }
        // The server is told the box and the reward entry; the reward's item id serves only for
        // display.
        C_To_S_1039 request = new() { tid = m_itemId, reward_id = m_rewardId };
        SocketManager.Instance.SendMsg(() => request, static reply =>
        {
            if (reply.ret == 1)
            {
                UiManager.Instance.Hide(UiConfig.UiItemOptionalEnsure);
                UiManager.Instance.Hide(UiConfig.UiItemOptional);
            }
            else
            {
                // A refusal leaves both popups open, so the player can still choose something
                // else.
                UiToast.ShowReason(reply.info, RefusedKey);
            }
        });
    }

    /// <summary>
    /// An id without a CsvItem row gives an empty name, and the question is still shown.
    /// </summary>
    private static string NameOf(int itemId) => CsvConfigManager.GetConfig<CsvItem>(itemId)?.Name_L ?? "";

    private void Refresh()
    {
        // The description label is withheld with null because it holds the question, which is
        // written next. An unknown item leaves the earlier name and cell as they were.
        UiOptionalItemHelper.ShowSimpleItemInfo(m_rewardItemId, m_itemName, null, m_comItem, m_rewardRarity);
        RefreshEnsureDescription();
    }
}

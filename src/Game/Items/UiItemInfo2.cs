/*
 * Shows an item with the number owned and offers to use it. ShowItem keeps the id, and OnClickUse
 * reads it to open UiItemOptional for that item or to say that it cannot be used.
 */
namespace Game;

/// <summary>Says what a thing is that the player owns, and uses it.</summary>
public sealed class UiItemInfo2 : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;
    [Authored] private SceneObject m_useBtn;
    [Authored] private Label m_type;
    [Authored] private Label m_name;
    [Authored] private Label m_description;
    [Authored] private Label m_itemCount;
    [Authored] private ComItem m_comItem;

    private int m_itemId;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        ButtonEvent.Get(m_useBtn).OnClick(OnClickUse);
        m_comItem.SetClickCallback(static _ => { });
    }

    public void ShowItem(int itemId)
    {
        m_itemId = itemId;
        UiOptionalItemHelper.ShowItemInfo(
            itemId, UiOptionalItemHelper.GetItemCount(itemId), 0, m_type, m_name, m_description, m_itemCount, m_comItem);
    }

    public void OnClickUse()
    {
        // The callback below captures this copy, so a later ShowItem cannot change which item is
        // opened.
        var itemId = m_itemId;
        // The count is asked for again, as it may have changed since the popup was filled.
        if (UiOptionalItemHelper.IsUsableItem(itemId) && UiOptionalItemHelper.GetItemCount(itemId) > 0)
        {
            UiManager.Instance.Show<UiItemOptional>(UiConfig.UiItemOptional, choice => choice.SetData(itemId));
        }
        else
        {
            UiToast.ShowText(CommonTextKeys.CannotBeUsed);
        }
        // The popup closes in either case, also after the toast.
        Hide();
    }
}

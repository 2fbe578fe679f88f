namespace Game;

/// <summary>The stone that a try costs: how many the player has, as the button shows it.</summary>
/// <param name="missingKey">What the player is told without one.</param>
internal sealed class ReforgeStone(Label count, Image? icon, string missingKey)
{
    private int m_itemId;

    public static void TellRefusal(string? reason) => UiToast.ShowContent(
        string.IsNullOrEmpty(reason) ? LocalizedUtil.Instance.StringHelper(CommonTextKeys.GeneralError) : reason);

    public void Choose(int itemId)
    {
        m_itemId = itemId;
        if (icon != null)
        {
            icon.Sprite = AssetBundleManager.Instance.GetItemSprite(itemId);
        }
        Refresh();
    }

    public void Refresh() => count.Text = $"{UiOptionalItemHelper.GetItemCount(m_itemId)}/1";

    /// <summary>Tells the player when there is none.</summary>
    public bool IsThere()
    {
        var isThere = UiOptionalItemHelper.GetItemCount(m_itemId) > 0;
        if (!isThere)
        {
            UiToast.ShowText(missingKey);
        }
        return isThere;
    }
}

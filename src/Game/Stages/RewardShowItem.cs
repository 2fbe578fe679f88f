namespace Game;

/// <summary>One reward in the list of the normal stages.</summary>
public sealed class RewardShowItem : Component, IScrollViewItem<StageRewardShowData>
{
    private const string PlaceKey = "cc06122a-1f8d-44e9-af58-fa69acad4f78";

    [Authored] private ComItem m_item;
    [Authored] private Label m_stageText;
    [Authored] private SceneObject m_redPoint;

    /// <summary>The guide points at the first one.</summary>
    public bool m_isClaimable { get; private set; }

    public void ItemDataRefresh(StageRewardShowData data)
    {
        m_isClaimable = data.ClickCallback != null;
        m_stageText.Text = LocalizedUtil.Instance.StringHelper(PlaceKey, data.Stage.ToString(), data.Wave.ToString());
        SetReward(data.Reward);
        SetState(data);
    }

    private void SetReward(CsvReward? reward)
    {
        if (reward?.ItemList is not [[var id, var count, .. var more], ..])
        {
            return;
        }
        m_item.ShowGift(id, more.FirstOrDefault(), count, colorText: false);
        m_item.SetText(ComItem.GetGiftText(id, count));
        m_item.SetNum(null, false, false);
        m_item.SetBottomTextColor(Colour.White);
    }

    /// <summary>Without a click of its own a cell tells about its item.</summary>
    private void SetState(StageRewardShowData data)
    {
        m_item.SetClickCallback(data.ClickCallback is { } claim ? _ => claim(data) : null);
        m_item.SetLocked(data.IsLocked);
        m_redPoint.SetActive(data.ShowRedPoint);
    }
}

/*
 * Adds the name of the reward to a quest, written when the quest is set and again when the
 * language changes.
 */
namespace Game;

/// <summary>A quest of the season, which also names its reward.</summary>
public sealed class UiSeasonPassQuestItem : UiQuest
{
    public override void OnLanguageChanged(LanguageType type)
    {
        base.OnLanguageChanged(type);
        ShowRewardName();
    }

    public override void Init(CsvQuest row)
    {
        base.Init(row);
        ShowRewardName();
    }

    private void ShowRewardName()
    {
        // Only the first reward is named; without one, or without its item row, the label keeps
        // its text.
        if (RewardCells.ItemsOf(m_quest.reward_id) is [[var itemId, ..], ..] && CsvConfigManager.GetConfig<CsvItem>(itemId) is { } item)
        {
            Object.Find("itemText")!.Get<Label>()!.Text = item.Name_L;
        }
    }
}

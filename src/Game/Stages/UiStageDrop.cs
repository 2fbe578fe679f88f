/*
 * Lists the items of a stage's drop groups in a popup. Show opens it and passes the stage to
 * SetData, which needs the rows that Init creates.
 */
namespace Game;

/// <summary>What one may find in a stage.</summary>
public sealed class UiStageDrop : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closebtn;
    [Authored] private SceneObject m_cell;
    [Authored] private SceneObject m_poolRoot;

    private Rows<ComItem> m_cells;

    public static void Show(int stage) => UiManager.Instance.Show<UiStageDrop>(UiConfig.UiStageDrop, popup => popup.SetData(stage));

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closebtn, m_mask);
        m_cells = new(m_cell, m_poolRoot);
    }

    public void SetData(int stage)
    {
        m_cells.Clear();
        // A stage without a reward row or without groups leaves the list empty.
        foreach (var groupId in CsvConfigManager.GetConfig<CsvGameStageReward>(stage)?.DropGroupId ?? [])
        {
            // Groups without a row or items are skipped. Rarity belongs to the group, so an item
            // found in two groups gets two cells, each with its own group's rarity.
            if (CsvConfigManager.GetConfig<CsvDropGroup>(groupId) is { ItemIds: { } items } group)
            {
                Array.ForEach(items, item => AddCell(item, group.Rarity));
            }
        }
    }

    private void AddCell(int itemID, int rarity)
    {
        var cell = m_cells.Add();
        cell.Init(itemID);
        cell.SetRarityType(rarity, true);
        cell.SetNum(null, false, false);
        cell.SetBottonText("");
    }
}

namespace Game;

/// <summary>All boosts that the player has picked in this battle.</summary>
public sealed class UIBattleBuff : UiBase
{
    [Authored] private BuffRow m_preItem;
    [Authored] private SceneObject m_scrollContentRoot;
    [Authored] private SceneObject m_none;
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;

    private Rows<BuffRow> m_items;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        m_items = new(m_preItem.Object, m_scrollContentRoot);
    }

    protected override void OnShow()
    {
        // What heroes and towers bring by themselves comes anew each time.
        var buffs = GameManager.Instance.GetSelectBuff()
            .GroupBy(static buff => (buff.CsvID, buff.GetTowerType(), buff.ToString()))
            .Select(static alike => (Buff: alike.First(), Count: alike.Sum(static buff => buff.GetSelectCount())))
            .ToList();
        m_none.SetActive(buffs.Count == 0);
        m_items.Show(buffs, static (row, picked) => row.SetBuff(picked.Buff, picked.Count));
    }
}

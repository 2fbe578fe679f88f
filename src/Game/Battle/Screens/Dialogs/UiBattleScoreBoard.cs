namespace Game;

/// <summary>Who has done how much in this battle: the hero, each kind of tower, and the blast of a revival.</summary>
public sealed class UiBattleScoreBoard : Component
{
    [Authored] private UiUnitInfo m_uiUnitInfo;
    [Authored] private SceneObject m_scoreboardRoot;

    private Rows<UiUnitInfo>? m_rows;

    public void RefreshBattleData()
    {
        // Whoever scrolled it last wants to see the hero first all the same.
        m_scoreboardRoot.GetAbove<ScrollView>()?.ShowTop();
        (UnitType Type, IBattleDataGetter From)[] sources =
            [(UnitType.Hero, RoleManager.Instance), (UnitType.Tower, TowerManager.Instance), (UnitType.Other, BattleStatistics.Instance)];
        var entries = sources.SelectMany(static source => source.From.GetBattleData().Select(entry => (source.Type, entry.Key, entry.Value))).ToList();
        var total = entries.Aggregate(BigNumber.Zero, static (sum, entry) => sum + entry.Value.TotalDamageDealt);
        m_rows ??= new(m_uiUnitInfo.Object, m_scoreboardRoot);
        m_rows.Show(entries, (row, entry) =>
        {
            row.SetUnitInfo(entry.Type, entry.Key);
            row.SetBattleInfo(entry.Value, total);
        });
    }
}

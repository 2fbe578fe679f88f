using System.Numerics;

namespace Game;

/// <summary>Who has done how much in this battle: the hero, each kind of tower, and the blast of a revival.</summary>
public sealed class UiBattleScoreBoard : Component
{
    [Authored] private UiUnitInfo m_uiUnitInfo;
    [Authored] private SceneObject m_scoreboardRoot;

    private readonly List<UiUnitInfo> m_simplePool = [];

    public void RefreshBattleData()
    {
        // Whoever scrolled it last wants to see the hero first all the same.
        m_scoreboardRoot.GetAbove<ScrollView>()?.ShowTop();
        (UnitType Type, IBattleDataGetter From)[] sources =
            [(UnitType.Hero, RoleManager.Instance), (UnitType.Tower, TowerManager.Instance), (UnitType.Other, BattleStatistics.Instance)];
        var entries = sources.SelectMany(static source => source.From.GetBattleData().Select(entry => (source.Type, entry.Key, entry.Value))).ToList();
        var total = entries.Aggregate(BigNumber.Zero, static (sum, entry) => sum + entry.Value.TotalDamageDealt);
        while (m_simplePool.Count < entries.Count)
        {
            m_simplePool.Add(SceneCopy.Make(m_uiUnitInfo.Object, m_scoreboardRoot, active: true).Get<UiUnitInfo>()!);
        }
        for (var i = 0; i < m_simplePool.Count; i++)
        {
            m_simplePool[i].Object.SetActive(i < entries.Count);
            if (i < entries.Count)
            {
                var (type, id, score) = entries[i];
                m_simplePool[i].SetUnitInfo(type, id);
                m_simplePool[i].SetBattleInfo(score, total);
            }
        }
    }
}

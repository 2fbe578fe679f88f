namespace Game;

/// <summary>Alone or in an odd group it shows one of the twins, in an even one both.</summary>
public sealed class TowerGemini : TowerSupport
{
    [Authored] private TowerLooks m_single;
    [Authored] private TowerLooks m_double;

    protected override void TowerInit() =>
        EventManager.addEvent<int, int>(EventName.Game_TowerGemini_AdjacentCountChanged, OnAdjacentCountChanged, m_eventList);

    private void OnAdjacentCountChanged(int towerIndex, int adjacentCount)
    {
        if (towerIndex == m_towerIndex)
        {
            PutOn(adjacentCount % 2 == 0 ? m_double : m_single);
        }
    }
}

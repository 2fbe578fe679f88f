using MessageStruct;

namespace Game;

/// <summary>A chest in place of an obstacle. The server may have put something into it.</summary>
public sealed class TowerObstalesChest : TowerBase
{
    private TreasureReward m_treasureReward;
    private bool m_hasTreasureReward;
    private bool m_isOpened;

    public void SetTreasureReward(TreasureReward reward) => (m_treasureReward, m_hasTreasureReward, m_isOpened) = (reward, true, false);
}

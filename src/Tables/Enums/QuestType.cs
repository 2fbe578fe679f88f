/*
 * Numbers the quest lists from 0, so an unset value reads as Stage.
 */
namespace Tables;

/// <summary>Lists of quests.</summary>
public enum QuestType
{
    Stage = 0,
    Game = 1,
    Shop = 2,
    Warehouse = 3,
    Login = 4,
    Advertise = 5,
    Receive = 6,
}

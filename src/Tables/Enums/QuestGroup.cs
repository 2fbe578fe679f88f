namespace Tables;

/// <summary>The lists of quests. Those of a day or a week begin anew with it, the others stay.</summary>
public enum QuestGroup
{
    Guide = 1,
    Daily = 2,
    Weekly = 3,
    Lasting = 4,
    Season = 5,
}

namespace Game;

/// <summary>The area a log line comes from.</summary>
public enum LogModule
{
    Tmp = 0,
    Sys = 1,
    Net = 2,
    Event = 3,
    Asset = 4,
    Tmp2 = 5,
    Tmp3 = 6,
    Tmp4 = 7,
    Tower = 8,
    Battle = 9,
    Guide = 10,
    CsvHotLoad = 11,
    Bundle = 12,
}

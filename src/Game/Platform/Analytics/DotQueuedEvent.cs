namespace Game;

/// <summary>Something that happened in the game, for the statistics. Kept and sent under these names.</summary>
public sealed class DotQueuedEvent
{
    public string event_id = "";
    public string event_name = "";

    /// <summary>Unix milliseconds.</summary>
    public long event_time;

    /// <summary>Counts from 1 in each run.</summary>
    public int sequence;

    public string param1 = "";
    public string param2 = "";
    public string param3 = "";
    public string param4 = "";
    public string param5 = "";
}

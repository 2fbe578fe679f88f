namespace Game;

/// <summary>Collects what happens in the game for the statistics.</summary>
public sealed class DotSystem : Component
{
    private const int MaxQueueCount = 1000;

    private static DotSystem? instance;

    private readonly List<DotQueuedEvent> queue = [];
    private int sequence;

    public static DotSystem Instance
    {
        get
        {
            if (!instance.IsAlive() || instance.World != World.Current)
            {
                instance = new SceneObject("DotSystem").Add<DotSystem>();
            }
            return instance;
        }
    }

    public static void Track(string eventName, string param1 = "", string param2 = "", string param3 = "", string param4 = "", string param5 = "")
        => Instance.TrackEvent(eventName, param1, param2, param3, param4, param5);

    public int GetQueueCount() => queue.Count;

    public void TrackEvent(string eventName, string param1, string param2, string param3, string param4, string param5)
    {
        if (string.IsNullOrEmpty(eventName))
        {
            ZyLog.LogWarning(LogModule.Event, "DotSystem eventName is empty.");
            return;
        }
        if (ZyLog.IsEnabled(LogModule.Tmp))
        {
            ZyLog.Log(LogModule.Tmp, $"<color=cyan>[打点]</color>{eventName}  {param1}  {param2}  {param3}  {param4} {param5}");
        }
        queue.Add(new DotQueuedEvent
        {
            event_id = Guid.NewGuid().ToString("N"),
            event_name = eventName,
            event_time = Clock.Utc.ToUnixTimeMilliseconds(),
            sequence = ++sequence,
            param1 = param1,
            param2 = param2,
            param3 = param3,
            param4 = param4,
            param5 = param5,
        });
        if (queue.Count > MaxQueueCount)
        {
            queue.RemoveRange(0, queue.Count - MaxQueueCount);
        }
    }
}

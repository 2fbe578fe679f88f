/*
 * Times how EventManager hands an event with two arguments to its listeners, and checks that
 * sending allocates nothing.
 */
using System.Numerics;
using Game;

namespace Bench;

/// <summary>1,000 events with ten handlers each.</summary>
internal sealed class EventBench
{
    private int _heard;

    public IEnumerable<Measurement> Measure()
    {
        // An earlier figure may have left listeners.
        FreshStart.Prepare();
        for (var i = 0; i < 10; i++)
        {
            // One round of Send calls these ten handlers 10,000 times and adds 10 * (0 + 1 + ... +
            // 999) = 4,995,000 to the field.
            EventManager.addEvent<Vector2, int>(EventName.Tower_Build, (_, id) => _heard += id);
        }
        var (milliseconds, bytes) = Rounds.Measure(Send);
        yield return new Measurement("1,000 events to ten handlers", milliseconds, 0.045, "ms");
        yield return new Measurement("  allocated", bytes, 0, "bytes");
    }

    private static void Send(float time)
    {
        for (var i = 0; i < 1000; i++)
        {
            EventManager.sendEvent(EventName.Tower_Build, Vector2.One, i);
        }
    }
}

namespace Game;

/// <summary>
/// A meteor falls on a monster near the hero every so many seconds: the interval, and the percent of his damage. While nobody is near it
/// waits and tries again.
/// </summary>
public sealed class MeteorStrikeIntervalBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats)
{
    private const float _findRange = 10;
    private const int _retryFrameCount = 3;

    private readonly float _interval = floats[0];
    private readonly float _damageMultiplier = NormalizePercent(floats[1]);

    private int m_seenMeteors = BattleMemory.Of<MeteorsFallen>().Count;
    private float _time;
    private bool _meteorSuccess;
    private int _retryFrame;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (deltaTime == 0)
        {
            return;
        }
        // Whoever has sent it: all wait anew.
        var fallen = BattleMemory.Of<MeteorsFallen>().Count;
        if (fallen != m_seenMeteors)
        {
            (m_seenMeteors, _time, _meteorSuccess, _retryFrame) = (fallen, 0, true, 0);
        }
        if (_meteorSuccess)
        {
            _time += deltaTime;
            if (_time <= _interval)
            {
                return;
            }
        }
        else if (_retryFrame > 0)
        {
            _retryFrame--;
            return;
        }
        (_meteorSuccess, _retryFrame) = (false, _retryFrameCount);
        EventManager.sendEvent(EventName.Game_Triggered_Meteor, TargetType, _damageMultiplier, _findRange);
    }

    private sealed class MeteorsFallen : IDisposable
    {
        private readonly EventManager.EventHandlerList m_events = [];

        public MeteorsFallen() => EventManager.addEvent(EventName.Game_Triggered_Meteor_Complete, () => Count++, m_events);

        public int Count { get; private set; }

        public void Dispose() => m_events.RemoveAll();
    }
}

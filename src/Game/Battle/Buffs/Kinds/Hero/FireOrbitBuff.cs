namespace Game;

/// <summary>Fire circles the hero now and then: the interval and how long it stays in seconds, and the percent of his damage.</summary>
public sealed class FireOrbitBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private readonly float _interval = floats[0];
    private readonly float _orbitDuration = floats[1];
    private readonly float _damageMultiplier = NormalizePercent(floats[2]);
    private float _time;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        _time += deltaTime;
        if (_time > _interval)
        {
            _time = 0;
            EventManager.sendEvent(EventName.Game_Triggered_Fire_Orbit, TargetType, _orbitDuration, _damageMultiplier);
        }
    }
}

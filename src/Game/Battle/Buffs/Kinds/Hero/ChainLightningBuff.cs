namespace Game;

/// <summary>
/// Lightning leaps from monster to monster every so many seconds: the interval, the percent of the hero's damage, and the chance in
/// percent that it leaps on.
/// </summary>
public sealed class ChainLightningBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private readonly float _interval = floats[0];
    private readonly float _damagePercent = NormalizePercent(floats[1]);
    private readonly float _chainChance = NormalizePercent(floats[2]);
    private float _time;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        _time += deltaTime;
        if (_time > _interval)
        {
            _time -= _interval;
            EventManager.sendEvent(EventName.Game_Triggered_Chain_Lightning, TargetType, _damagePercent, _chainChance);
        }
    }
}

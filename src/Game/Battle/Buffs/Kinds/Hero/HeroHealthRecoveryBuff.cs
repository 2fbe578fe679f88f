namespace Game;

/// <summary>
/// The hero recovers when nobody hurts him: the seconds before it begins, those from one time to the next, and the percent of his
/// health each time.
/// </summary>
public sealed class HeroHealthRecoveryBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IRoleInjuredTrigger
{
    private readonly float _startTime = ValueAt(floats, 0);
    private readonly float _interval = ValueAt(floats, 1);
    private readonly float _recoveryPercent = NormalizePercent(ValueAt(floats, 2));
    private double lastInjuredTime = World.Current.Clock.Time;
    private float tempInterval;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnRoleInjured() => lastInjuredTime = World.Current.Clock.Time;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (World.Current.Clock.Time - lastInjuredTime < _startTime)
        {
            return;
        }
        tempInterval -= deltaTime;
        if (tempInterval <= 0)
        {
            tempInterval = _interval;
            EventManager.sendEvent(EventName.Game_Role_HealthRecovery, _recoveryPercent);
        }
    }
}

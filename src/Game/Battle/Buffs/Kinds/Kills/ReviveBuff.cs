namespace Game;

/// <summary>The hero gets up again at once, with full health: the seconds that must lie between two times.</summary>
public sealed class ReviveBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IOnDeathTrigger
{
    private readonly float _interval = floats[0];
    private double _nextReviveTime;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnDeath(UnitAttributes unit)
    {
        var now = World.Current.Clock.Time;
        if (unit.Type != UnitType.Hero || now < _nextReviveTime)
        {
            return;
        }
        unit.SetCurrHealth();
        _nextReviveTime = now + _interval;
        EventManager.sendEvent(EventName.Game_Role_Resurrection);
    }
}

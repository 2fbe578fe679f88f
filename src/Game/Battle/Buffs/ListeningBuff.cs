namespace Game;

/// <summary>Acts on events of the battle by itself, from the moment it is put into force until it is removed.</summary>
public abstract class ListeningBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private readonly EventManager.EventHandlerList m_eventList = [];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void OnApply()
    {
        base.OnApply();
        if (m_eventList.Count == 0)
        {
            Listen(m_eventList);
        }
    }

    public override void OnRemove()
    {
        base.OnRemove();
        m_eventList.RemoveAll();
    }

    protected abstract void Listen(EventManager.EventHandlerList events);
}

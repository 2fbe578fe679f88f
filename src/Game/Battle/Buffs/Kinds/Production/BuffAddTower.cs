namespace Game;

/// <summary>The offer of a tower: picking it puts a card for it into the player's hand. No fighter ever holds it.</summary>
public sealed class BuffAddTower(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public override void OnSelect()
    {
        base.OnSelect();
        EventManager.sendEvent(EventName.Buff_AddTower, (int)m_towerType + 1);
    }
}

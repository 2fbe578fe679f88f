namespace Game;

/// <summary>Picking the same boost again brings cards: at which pick, how many cards, and which.</summary>
public sealed class SelectTheSameBuffGetCard(string explain, BuffTargetType targetType, float[] floats)
    : ListeningBuff(explain, targetType, floats)
{
    private readonly int _num = (int)ValueAt(floats, 0);
    private readonly int _cardCount = (int)ValueAt(floats, 1, absent: 1);
    private readonly int _cardId = (int)ValueAt(floats, 2);

    protected override void Listen(EventManager.EventHandlerList events) =>
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, OnActiveteEffect, events);

    private void OnActiveteEffect(BuffBase buff)
    {
        // A later skill of the hero names other picks.
        var count = buff.GetSelectCount();
        var rule = RoleManager.Instance.m_heroBuffList.OfType<IConditionalModifier<SelectTheSameBuffGetCard>>().FirstOrDefault();
        if (rule?.IsActive(count) ?? count == _num)
        {
            BringCards(_cardId, _cardCount);
        }
    }
}

namespace Game;

/// <summary>More attack for each pickaxe in the player's hand, in percent.</summary>
public sealed class PickaxeHeldAttackBoostBuff : BuffBase, IAttackModifier
{
    private readonly float _attackPerPickaxe;

    public PickaxeHeldAttackBoostBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats)
    {
        _attackPerPickaxe = NormalizePercent(ValueAt(floats, 0));
        // They are counted from now on.
        BattleMemory.Of<PickaxesHeld>();
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyAttack() => _attackPerPickaxe * BattleMemory.Of<PickaxesHeld>().Count;

    private sealed class PickaxesHeld : IDisposable
    {
        private readonly EventManager.EventHandlerList m_events = [];

        public PickaxesHeld()
        {
            EventManager.addEvent(EventName.Game_Add_Active_Pickaxe, () => Count++, m_events);
            // Waves and obstacles give them by their card.
            EventManager.addEvent<int>(EventName.Buff_AddCard, card => Count += card == (int)ActiveItemID.Pickaxe ? 1 : 0, m_events);
            EventManager.addEvent<System.Numerics.Vector2>(EventName.Game_Active_Pickaxe_Used, _ => Count = Math.Max(Count - 1, 0), m_events);
            EventManager.addEvent(EventName.Game_Active_Pickaxe_Up_Shovel, () => Count = 0, m_events);
        }

        public int Count { get; private set; }

        public void Dispose() => m_events.RemoveAll();
    }
}

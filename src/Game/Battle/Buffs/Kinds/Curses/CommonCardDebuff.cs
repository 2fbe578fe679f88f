namespace Game;

/// <summary>A curse card: monsters that come while the player holds it have more health.</summary>
public class CommonCardDebuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ICardBuff
{
    private const int HeldPenalty = 50015;

    // Each card brings one of its own, so two cards are twice as bad.
    private readonly BuffBase? debuff = BuffManager.CsvIdToBuff(HeldPenalty);

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    public void OnAddedToCardList()
    {
        if (debuff != null)
        {
            EventManager.sendEvent(EventName.Game_Buff_Add_All_Enemy, debuff);
        }
    }

    public void OnCardUsed()
    {
        if (debuff != null)
        {
            EventManager.sendEvent(EventName.Game_Buff_Remove_All_Enemy, debuff);
        }
    }
}

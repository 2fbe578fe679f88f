namespace Game;

/// <summary>Offers get a button that takes one to three boosts unseen: the chances in percent of three, which is the rest, two, and one.</summary>
public sealed class GetRandomBuffOnSelectSpecialBuff(string explain, BuffTargetType targetType, float[] floats)
    : ListeningBuff(explain, targetType, floats)
{
    private readonly float _chance_1 = NormalizePercent(ValueAt(floats, 2));
    private readonly float _chance_2 = NormalizePercent(ValueAt(floats, 1));

    protected override void Listen(EventManager.EventHandlerList events)
    {
        EventManager.addEvent(EventName.Game_OnSpecialBuffSelected, OnPlayerSelectedSpecialBuff, events);
        GameData.Instance.HasSpecialBuff = true;
    }

    private void OnPlayerSelectedSpecialBuff()
    {
        var roll = Chance.Rules.Roll();
        var count = roll < _chance_1 ? 1 : roll < _chance_1 + _chance_2 ? 2 : 3;
        List<BuffBase> taken = [.. GameManager.Instance.GetRandomBuff().Take(count)];
        EventManager.sendEvent(EventName.Game_OnSpecialBuffSelectedEnd, taken);
    }
}

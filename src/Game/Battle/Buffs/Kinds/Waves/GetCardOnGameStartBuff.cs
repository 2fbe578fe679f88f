namespace Game;

/// <summary>A battle may begin with some cards: the chance in percent, how many, and which.</summary>
public sealed class GetCardOnGameStartBuff(string explain, BuffTargetType targetType, float[] floats)
    : GameStartBuff(explain, targetType, floats)
{
    private readonly float _probability = NormalizePercent(ValueAt(floats, 0));
    private readonly int _cardCount = (int)ValueAt(floats, 1);
    private readonly int _cardID = (int)ValueAt(floats, 2);

    public override void OnGameStart()
    {
        if (RandomProc(_probability))
        {
            BringCards(_cardID, _cardCount);
        }
    }
}

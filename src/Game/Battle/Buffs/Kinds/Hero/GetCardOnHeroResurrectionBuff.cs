namespace Game;

/// <summary>The hero may bring cards when he gets up again: the chance in percent, how many, and which.</summary>
public sealed class GetCardOnHeroResurrectionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IRoleResurrectionTrigger
{
    private readonly float _probability = NormalizePercent(ValueAt(floats, 0));
    private readonly int _cardCount = (int)ValueAt(floats, 1);
    private readonly int _cardID = (int)ValueAt(floats, 2);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnRoleResurrection()
    {
        if (RandomProc(_probability))
        {
            BringCards(_cardID, _cardCount);
        }
    }
}

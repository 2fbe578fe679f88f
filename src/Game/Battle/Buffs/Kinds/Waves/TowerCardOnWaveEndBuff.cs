namespace Game;

/// <summary>Cards after waves: every so many waves, with a chance in percent, how many, and which.</summary>
public sealed class TowerCardOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, (int)floats[0])
{
    private readonly int _cardType = (int)floats[3];
    private float _chance = NormalizePercent(floats[1]);
    private int _cardCount = (int)floats[2];

    /// <summary>Two that bring the same cards after the same waves are one with both chances.</summary>
    public override bool Merge(BuffBase other) => other is TowerCardOnWaveEndBuff same
        && (same.Interval, same._cardCount, same._cardType) == (Interval, _cardCount, _cardType) && Join(ref _chance, same._chance);

    protected override void Act(int wave)
    {
        if (IsContinue(RoleManager.Instance.m_heroBuffList))
        {
            BringCards(_cardType, _cardCount);
        }
    }

    // Other skills of the hero may decide in place of its own chance.
    private bool IsContinue(List<BuffBase> skills)
    {
        if (skills.Exists(static skill => skill is TowerCardOnWaveEndBuffChanceAndCardCountModifier))
        {
            foreach (var rule in skills.OfType<ICardCountModifier>())
            {
                _cardCount = rule.GetCardCount();
            }
            return true;
        }
        return skills.OfType<IConditionalModifier<TowerCardOnWaveEndBuff>>().FirstOrDefault()?.IsActive(_chance) ?? RandomProc(_chance);
    }
}

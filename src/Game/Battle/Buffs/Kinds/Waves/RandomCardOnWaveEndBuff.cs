namespace Game;

/// <summary>A random card after waves: a value that is not used, and the chance in percent.</summary>
public sealed class RandomCardOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, interval: 1)
{
    private float _chance = NormalizePercent(ValueAt(floats, 1));

    public override bool Merge(BuffBase other)
    {
        if (other is not RandomCardOnWaveEndBuff same || !Join(ref _chance, same._chance))
        {
            return false;
        }
        ZyLog.Log(LogModule.Battle, $"buff 合并{_chance}  id :{RuntimeID}");
        return true;
    }

    protected override void Act(int wave)
    {
        if (RandomProc(_chance))
        {
            BringCards(Hand.AnyCard, 1);
        }
    }
}

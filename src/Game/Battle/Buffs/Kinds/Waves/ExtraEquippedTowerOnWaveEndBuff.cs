namespace Game;

/// <summary>Random tower cards after each wave: the chance in percent (50), the cards each time (1), and how often it is tried (1).</summary>
public sealed class ExtraEquippedTowerOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, interval: 1)
{
    private readonly float _chance = NormalizePercent(ValueAt(floats, 0, absent: 50));
    private readonly int _extraCount = (int)ValueAt(floats, 1, absent: 1);
    private readonly int _triggerTimesPerWaveEnd = Math.Max((int)ValueAt(floats, 2, absent: 1), 1);

    protected override void Act(int wave)
    {
        for (var i = 0; i < _triggerTimesPerWaveEnd; i++)
        {
            if (RandomProc(_chance))
            {
                BringCards(Hand.AnyTower, _extraCount);
            }
        }
    }
}

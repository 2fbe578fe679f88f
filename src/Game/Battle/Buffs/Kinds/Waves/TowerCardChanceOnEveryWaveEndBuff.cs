namespace Game;

/// <summary>A card of one kind of tower after waves, with a chance in percent.</summary>
public sealed class TowerCardChanceOnEveryWaveEndBuff(string explain, BuffTargetType targetType, TowerType towerType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, interval: 1)
{
    private readonly float _chance = NormalizePercent(floats[0]);

    protected override void Act(int wave)
    {
        if (RandomProc(_chance))
        {
            BringCards((int)towerType, 1);
        }
    }
}

namespace Game;

/// <summary>A pickaxe after every so many waves: how many, and the chance in percent.</summary>
public sealed class PickaxeOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, (int)floats[0])
{
    private readonly float _chance = NormalizePercent(floats[1]);

    protected override void Act(int wave)
    {
        if (RandomProc(_chance))
        {
            BringCards((int)ActiveItemID.Pickaxe, 1);
        }
    }
}

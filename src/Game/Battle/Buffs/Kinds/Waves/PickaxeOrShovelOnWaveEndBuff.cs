namespace Game;

/// <summary>A pickaxe or a shovel after each wave, with a chance in percent (30).</summary>
public sealed class PickaxeOrShovelOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, interval: 1)
{
    private readonly float _chance = NormalizePercent(ValueAt(floats, 0, absent: 30));

    protected override void Act(int wave)
    {
        if (RandomProc(_chance))
        {
            BringCards((int)(Chance.Rules.Roll() < 0.5f ? ActiveItemID.Shovel : ActiveItemID.Pickaxe), 1);
        }
    }
}

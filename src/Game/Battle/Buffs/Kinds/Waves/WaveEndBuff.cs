/*
 * Passes on to Act only the wave ends whose number divides by the interval that the subclass
 * gives.
 */
namespace Game;

/// <summary>Acts after every so many waves; never when that is 0.</summary>
public abstract class WaveEndBuff(string explain, BuffTargetType targetType, float[] floats, int interval)
    : BuffBase(explain, targetType, floats), IWaveEndTrigger
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    protected int Interval => interval;

    public void OnWaveEnd(int currentWave, UnitAttributes? unit)
    {
        // 0 is ruled out first, as a remainder by 0 throws. With 3, waves 3, 6 and 9 act.
        if (interval != 0 && currentWave % interval == 0)
        {
            Act(currentWave);
        }
    }

    protected abstract void Act(int wave);
}

namespace Game;

/// <summary>Acts once, when the first wave of the battle starts.</summary>
public abstract class GameStartBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IWaveStartTrigger
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnWaveStart(int currentWave, int maxWave, UnitAttributes? unit)
    {
        if (currentWave == 1)
        {
            OnGameStart();
        }
    }

    public abstract void OnGameStart();
}

namespace Game;

/// <summary>The curse of some maps: every few waves a bad card comes into the player's hand.</summary>
public sealed class WavePeriodicPenalty(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IWaveStartTrigger
{
    private readonly int WaveInterval = (int)floats[0];
    private readonly int[] debuffArr = CsvConfigManager.GetConfig<CsvGameStage>(GameData.Instance.m_curGameStage)?.NerfBuff ?? [];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnWaveStart(int currentWave, int maxWave, UnitAttributes? unit)
    {
        if (WaveInterval > 0 && currentWave > 1 && (currentWave - 1) % WaveInterval == 0 && debuffArr.Length > 0)
        {
            EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, Chance.Rules.OneOf(debuffArr));
        }
    }
}

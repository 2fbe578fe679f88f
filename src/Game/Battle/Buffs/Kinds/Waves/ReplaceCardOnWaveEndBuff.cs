namespace Game;

/// <summary>Tower cards of the hand become others after every so many waves, but the last: how many waves, and how many cards.</summary>
public sealed class ReplaceCardOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, (int)ValueAt(floats, 0))
{
    private readonly int replaceCount = (int)ValueAt(floats, 1);

    protected override void Act(int wave)
    {
        if (Interval > 0 && replaceCount > 0 && GameStateManager.Peek?.HasNextWaveAfterCurrentWave(wave) == true)
        {
            EventManager.sendEvent(EventName.Buff_ReplaceTowerCards, replaceCount);
        }
    }
}

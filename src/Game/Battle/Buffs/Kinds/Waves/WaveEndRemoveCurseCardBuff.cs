namespace Game;

/// <summary>Curse cards leave the hand: after how many waves, the chance in percent, and how many cards.</summary>
public sealed class WaveEndRemoveCurseCardBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, Math.Max((int)ValueAt(floats, 0, absent: 1), 1))
{
    private readonly float _chance = NormalizePercent(ValueAt(floats, 1));
    private readonly int _removeCount = Math.Max((int)ValueAt(floats, 2, absent: 1), 1);

    protected override void Act(int wave)
    {
        if (RandomProc(_chance))
        {
            BuffCardManager.Instance.RemoveRandomCards(_removeCount);
        }
    }
}

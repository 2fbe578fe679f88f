namespace Game;

/// <summary>Fire that it has set leaps on from those who burn to the end: how far in cells, and how many seconds it burns there.</summary>
public sealed class BurnSpreadBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private readonly float _spreadRadius = floats[0];
    private readonly float _durationOverride = floats[1];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    /// <summary>Without fire there is nothing that could leap.</summary>
    public override bool IsCanEffective() => base.IsCanEffective()
        && GameManager.Instance.GetSelectBuff().Exists(buff => buff is BurnOnAttackBuff && buff.GetTowerType() == m_towerType);

    public void AttachToTarget(BuffController debuffs)
    {
        if (_spreadRadius <= 0)
        {
            return;
        }
        if (debuffs.FindBuffBySourceId<BurnSpreadStatusDebuff>(RuntimeID) is { } mark)
        {
            mark.Merge(_spreadRadius, _durationOverride);
        }
        else
        {
            debuffs.AddBuff(debuffs.Spare<BurnSpreadStatusDebuff>().Begin(_spreadRadius, _durationOverride, RuntimeID));
        }
    }
}

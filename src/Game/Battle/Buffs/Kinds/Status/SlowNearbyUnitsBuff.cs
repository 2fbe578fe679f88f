namespace Game;

/// <summary>Slows all monsters near its tower: how far in cells, and the part of their speed in percent.</summary>
public sealed class SlowNearbyUnitsBuff(string explain, BuffTargetType targetType, float[] floats)
    : MonsterAuraBuff<SlowNearbyUnitsDebuff>(explain, targetType, floats)
{
    protected override SlowNearbyUnitsDebuff FillIn(SlowNearbyUnitsDebuff debuff, float percent) => debuff.Begin(percent, RuntimeID);
}

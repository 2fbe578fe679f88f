namespace Game;

/// <summary>Slows all monsters near its tower: how far in cells, and the part of their speed in percent.</summary>
public sealed class SlowNearbyUnitsBuff(string explain, BuffTargetType targetType, float[] floats)
    : MonsterAuraBuff<MoveSpeedDebuff>(explain, targetType, floats)
{
    protected override MoveSpeedDebuff FillIn(MoveSpeedDebuff debuff, float percent) => debuff.Begin(NormalizePercent(percent), -1, RuntimeID);
}

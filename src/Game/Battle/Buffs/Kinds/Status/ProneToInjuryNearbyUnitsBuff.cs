namespace Game;

/// <summary>All monsters near its tower take more damage: how far in cells, and the percent.</summary>
public sealed class ProneToInjuryNearbyUnitsBuff(string explain, BuffTargetType targetType, float[] floats)
    : MonsterAuraBuff<BleedDebuff>(explain, targetType, floats)
{
    protected override BleedDebuff MakeDebuff(float percent) => new(percent, -1, RuntimeID);
}

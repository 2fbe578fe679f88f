namespace Game;

/// <summary>All monsters near its tower take more damage: how far in cells, and the percent.</summary>
public sealed class ProneToInjuryNearbyUnitsBuff(string explain, BuffTargetType targetType, float[] floats)
    : MonsterAuraBuff<BleedDebuff>(explain, targetType, floats)
{
    protected override BleedDebuff FillIn(BleedDebuff debuff, float percent) => debuff.Begin(percent, -1, RuntimeID, sourceUnit: null);
}

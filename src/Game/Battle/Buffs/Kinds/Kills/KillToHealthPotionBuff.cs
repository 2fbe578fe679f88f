namespace Game;

/// <summary>Monsters that the hero sends home may leave a drink.</summary>
public sealed class KillToHealthPotionBuff(string explain, BuffTargetType targetType, float[] floats)
    : HealthPotionBuff(explain, targetType, floats), IKillTrigger
{
    public void OnKill(UnitAttributes attacker, UnitAttributes target) => TryDrop(target.OwnerTransform);
}

namespace Game;

/// <summary>The hero may drop a drink when he is hurt.</summary>
public sealed class HealthPotionOnHitBuff(string explain, BuffTargetType targetType, float[] floats)
    : HealthPotionBuff(explain, targetType, floats), IRoleInjuredTrigger
{
    public void OnRoleInjured() => TryDrop(RoleManager.Instance.m_unit?.OwnerTransform);
}

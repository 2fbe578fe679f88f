namespace Game;

/// <summary>Thrown at the hero. It follows him, and ends when he is beaten.</summary>
public class EnemyBulletBase : BulletBase
{
    /// <summary>The hero it was aimed at, while he stands.</summary>
    protected RoleBase? Hero => m_target?.Get<RoleBase>() is { } hero && CheckTarget(hero) ? hero : null;

    protected static bool CheckTarget(RoleBase hero) => hero.GetUnit() is { } unit && !unit.IsDead();

    protected override void BulletDotMove()
    {
        if (Hero is { } hero)
        {
            Attack(hero);
        }
        else
        {
            OnDead();
        }
    }

    protected override void BulletMove()
    {
        if (Hero is not { } hero)
        {
            OnDead();
        }
        else if (FlyTo(hero.Object.WorldPosition))
        {
            Attack(hero);
        }
    }
}

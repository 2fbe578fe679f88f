using System.Numerics;

namespace Game;

/// <summary>Something that flies, burns or strikes in a unit's name.</summary>
public class BulletBase : Component, IAttackable
{
    public virtual void SetTarget(SceneObject? target, Vector2 targetPos)
    {
    }

    /// <summary>Ends it and gives it back.</summary>
    public void Reset()
    {
    }

    public virtual void Attack(IDamageable target)
    {
    }
}

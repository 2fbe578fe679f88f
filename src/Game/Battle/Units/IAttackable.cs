namespace Game;

/// <summary>Somebody who can be told to attack.</summary>
public interface IAttackable
{
    void Attack(IDamageable target);
}

namespace Game;

/// <summary>What a monster is doing. Only some of the numbers are in use.</summary>
public enum MonsterState
{
    Walking = 1,
    Attacking = 3,
    Hurt = 4,
    Knockback = 5,
    Dead = 6,
}

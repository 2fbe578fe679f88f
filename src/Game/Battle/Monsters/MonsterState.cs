namespace Game;

/// <summary>What a monster is doing. It is never idle, and all its ways of walking are one state.</summary>
public enum MonsterState
{
    Idle = 0,
    Walking = 1,
    WalkingPath = 2,
    Attacking = 3,
    Hurt = 4,
    Knockback = 5,
    Dead = 6,
    FollerPlayer = 7,
    PositionAdjust = 8,
}

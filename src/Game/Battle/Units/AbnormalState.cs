namespace Game;

/// <summary>The states that debuffs put a unit into. A hit carries the state that caused it.</summary>
public enum AbnormalState
{
    None = 0,
    Burn = 1,
    Stun = 2,
    Slow = 3,
    Poison = 4,
}

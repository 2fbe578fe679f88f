namespace Game;

/// <summary>Rolls a ball, and joins in when a fellow does.</summary>
public sealed class TowerBowling : ShootingTower
{
    /// <summary>Once more, beside its own attacks. Nothing that waits for attacks hears of it, or fellows would never stop.</summary>
    public void TriggerCooperativeAttack()
    {
        // At once and without the clip: if its own attack begins in this moment, the clip starts anew and strikes only once.
        PlayAttackSound();
        Shoot();
    }
}

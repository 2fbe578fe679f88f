namespace Game;

/// <summary>Breathes frost on everything around it, whether somebody is there or not.</summary>
public sealed class TowerSnowMan : TowerBase
{
    protected override bool CheckTransitionToAttacking() => IsAttackInterval();

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        FireAtPlace(Object.WorldPosition);
    }
}

namespace Game;

/// <summary>Gives the hero shields, by a buff that says when: it opens, and one sees the shield fly to him.</summary>
public sealed class TowerPill : TowerBase
{
    public void Open() => PlayAttackAnimation();

    protected override bool CheckTransitionToAttacking() => false;

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        Object.GetBelow<FlyingGift>()!.Fly(Body.Find("fire")!.WorldPosition);
    }
}

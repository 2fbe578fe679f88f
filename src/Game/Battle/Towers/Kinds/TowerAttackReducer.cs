/*
 * Works through an aura buff that it gives its own unit when set up; its check for attacking
 * answers no.
 */
namespace Game;

/// <summary>Makes the towers and the hero around it hit softer.</summary>
public sealed class TowerAttackReducer : TowerBase
{
    private const float ReachBeyondItself = 2;
    private const float AttackTaken = 40;

    [Authored] private RangeRing m_range;

    protected override void TowerInit()
    {
        AuraBaseAttackReduction aura = new("降低范围内的攻击力%", BuffTargetType.Tower, [ReachBeyondItself, AttackTaken]);
        m_unit.AddBuff(aura);
        // Read from the aura, not from the constant, so that the ring follows the aura's radius.
        m_range.Show(aura.Radius);
    }

    protected override bool CheckTransitionToAttacking() => false;
}

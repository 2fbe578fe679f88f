namespace Game;

/// <summary>Never attacks: its buffs make others stronger. Now and then one sees it do so.</summary>
public class TowerSupport : TowerBase
{
    private const float SecondsBetweenCheers = 4;

    private float m_cheerTime;

    protected override bool CheckTransitionToAttacking() => false;

    protected override void Work(float seconds)
    {
        base.Work(seconds);
        m_cheerTime += seconds;
        if (m_cheerTime >= SecondsBetweenCheers)
        {
            m_cheerTime = 0;
            PlayAttackAnimation();
        }
    }
}

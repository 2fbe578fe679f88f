namespace Game;

/// <summary>Rolls to its target and nobody else; when that is gone, to where it was.</summary>
public sealed class BulletBowling : BulletBase
{
    protected override void BulletMove()
    {
        if (!FlyToLastPlace())
        {
            return;
        }
        if (CheckTarget(m_targetMonster))
        {
            Attack(m_targetMonster);
        }
        else
        {
            OnDead();
        }
    }
}

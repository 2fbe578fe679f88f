using System.Numerics;

namespace Game;

/// <summary>
/// A hero who walks on as a ghost when he has fallen, if a boost allows it: through towers, unseen by monsters, and without a weapon,
/// until he comes back.
/// </summary>
public sealed class RoleSoulState : RoleBase
{
    private static readonly int[] SoulPictures = [3, 2, 1, 8, 7, 6, 5, 4];

    private bool m_isSoulState;

    public override bool IsSoulState => m_isSoulState;

    public override bool ShouldCreateCorpseOnDeath => !m_isSoulState;

    protected override bool CanAttack => !m_isSoulState && base.CanAttack;

    protected override bool CanTakeDamage => !m_isSoulState && base.CanTakeDamage;

    protected override bool CanMoveThroughBlock(Vector2 position, float radius) => m_isSoulState && IsOnMap(position, radius);

    protected override bool TryEnterCustomDeathState()
    {
        if (m_unit.GetBuffController().FindBuff<SoulStateTriggerBuff>() == null)
        {
            return false;
        }
        m_isSoulState = true;
        m_unit.HealByPercent(1);
        ShowHealth();
        m_hpProgress?.SetVisible(false);
        LoadPictures("Role_die_", SoulPictures);
        ZyLog.Log(LogModule.Tmp, "<color=yellow>Enter role soul state.</color>");
        return true;
    }

    protected override void OnExitDeathState() => m_isSoulState = false;
}

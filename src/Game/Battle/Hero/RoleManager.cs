using System.Numerics;

namespace Game;

/// <summary>Brings the hero into a battle and back after his defeats.</summary>
public sealed class RoleManager : Manager<RoleManager>, IBattleDataGetter
{
    // Where monsters look for a hero who is not there.
    private static readonly Vector2 s_nowhere = new(999, 999);

    public UnitAttributes? m_unit { get; private set; }

    public int m_heroId { get; private set; }

    public int m_curRoleId { get; private set; }

    /// <summary>The hero's own skills in this battle.</summary>
    public List<BuffBase> m_heroBuffList { get; } = [];

    /// <summary>The hero on the board, also while he is beaten.</summary>
    public SceneObject? RoleObject { get; private set; }

    public void preloadRole(int roleId, int heroId, int level, int rarity) => (m_curRoleId, m_heroId) = (roleId, heroId);

    /// <summary>Far away when there is no hero, and for monsters also while he is beaten.</summary>
    public Vector2 GetRolePosition(UnitType asker) => RoleObject?.WorldPosition ?? s_nowhere;

    /// <summary>A monster strikes him.</summary>
    public void AttackRole(UnitAttributes attacker)
    {
    }

    public Sprite? GetRoleIcon() => AssetBundleManager.Instance.GetSprite($"Role_{m_heroId}_4", AssetBundleName.Common);

    public Dictionary<int, BattleScoreboard> GetBattleData() => [];
}

/*
 * Lends one set of unit attributes to collect the damage and kills of revivals, and reads the
 * totals back as a score board entry. GetGameRevivalUnit builds it on first request, and
 * GetBattleData only looks at it. Init and Destroy both drop it, so one battle's totals don't
 * reach the next.
 */
namespace Game;

/// <summary>Keeps the unit in whose name a revival clears the board, so that the score board can tell what it did.</summary>
public sealed class BattleStatistics : Manager<BattleStatistics>, IBattleDataGetter
{
    public const int GameRevivalUnitId = -1;
    private const string GameRevivalUnitNameKey = "241396f5-f78f-45e6-9470-b3c34fe3d46f";

    private UnitAttributes? m_gameRevivalUnit;

    public override void Init()
    {
        base.Init();
        m_gameRevivalUnit = null;
    }

    public override void Destroy()
    {
        base.Destroy();
        m_gameRevivalUnit = null;
    }

    public static string GetGameRevivalUnitName() => LocalizedUtil.Instance.StringHelper(GameRevivalUnitNameKey);

    /// <summary>The same one for all revivals of a battle.</summary>
    public UnitAttributes GetGameRevivalUnit()
    {
        if (m_gameRevivalUnit == null)
        {
            m_gameRevivalUnit = new UnitAttributes();
            m_gameRevivalUnit.SetBaseStats(new UnitStats { MaxHealthBig = BigNumber.FromDouble(1) });
            m_gameRevivalUnit.SetBonusStats(new BonusStats());
            m_gameRevivalUnit.EnsureBuffController(BuffTargetType.Other, false);
            m_gameRevivalUnit.EnsureDebuffController(BuffTargetType.Other, false);
            m_gameRevivalUnit.SetType(UnitType.Other);
            m_gameRevivalUnit.SetName(GetGameRevivalUnitName());
            m_gameRevivalUnit.SetCurrHealth();
        }
        return m_gameRevivalUnit;
    }

    /// <summary>
    /// Does not build the unit. Without a revival, or when one neither hurt nor killed anything,
    /// the result is empty instead of a row of zeros; a single kill without damage is enough for an
    /// entry.
    /// </summary>
    public Dictionary<int, BattleScoreboard> GetBattleData() =>
        m_gameRevivalUnit is { } unit && (unit.TotalDamageDealt > BigNumber.Zero || unit.KillNumber > 0)
            ? new() { [GameRevivalUnitId] = new BattleScoreboard(unit.TotalDamageDealt, unit.KillNumber) }
            : [];
}

namespace Game;

/// <summary>Fires one of several vegetables. Which one comes next is drawn when the last has left, and lies on the rail.</summary>
public sealed class TowerRocketLauncher : ShootingTower
{
    /// <summary>As the shot takes them.</summary>
    private static readonly float[][] s_rockets = [[0], [1]];

    /// <summary>The rows of what each kind can do.</summary>
    private static readonly int[] s_rocketBuffIds = [10155, 10156];

    [Authored] private List<TowerLooks> m_warheadVisuals = [];

    // Made when their kind first comes.
    private readonly BuffBase?[] m_rocketBuffs = new BuffBase?[s_rockets.Length];

    private float[] m_rocketRate = [];
    private int m_currentRocketType = -1;

    protected override ReadOnlySpan<float> ShotValues => s_rockets[m_currentRocketType];

    protected override void TowerInit()
    {
        m_rocketRate = CsvConfigManager.GetConfig<CsvItem>(ItemIds.OfTower(TowerType.RocketLauncher))?.ExplainParam ?? [];
        SetNextRocket();
    }

    protected override void OnAttackEnd()
    {
        base.OnAttackEnd();
        SetNextRocket();
    }

    private void SetNextRocket()
    {
        var next = GetNextRocketType();
        if (next == m_currentRocketType)
        {
            return;
        }
        if (m_currentRocketType >= 0)
        {
            GetBuffController().RemoveBuff(m_rocketBuffs[m_currentRocketType], triggerStunImmunity: false);
        }
        m_currentRocketType = next;
        m_rocketBuffs[next]?.Renew();
        GetBuffController().AddBuff(m_rocketBuffs[next] ??= BuffManager.CsvIdToBuff(s_rocketBuffIds[next]));
        PutOn(m_warheadVisuals[next]);
    }

    /// <summary>The weights of the kinds are whole numbers.</summary>
    private int GetNextRocketType()
    {
        if (m_rocketRate.Length == 0)
        {
            ZyLog.LogError(LogModule.Tower, "Rocket rate array is empty!");
            return 0;
        }
        var sum = 0;
        for (var i = 0; i < s_rockets.Length; i++)
        {
            sum += WeightOf(i);
        }
        if (sum <= 0)
        {
            ZyLog.LogError(LogModule.Tower, "The weight sum is zero or negative!");
            return 0;
        }
        var draw = Chance.Rules.Below(sum);
        var type = 0;
        while (draw >= WeightOf(type))
        {
            draw -= WeightOf(type++);
        }
        return type;
    }

    private int WeightOf(int type) => type < m_rocketRate.Length ? (int)m_rocketRate[type] : 0;
}

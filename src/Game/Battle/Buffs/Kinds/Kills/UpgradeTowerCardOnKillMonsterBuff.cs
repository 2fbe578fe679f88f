namespace Game;

/// <summary>
/// For every so many monsters gone, tower cards in the hand grow: how many monsters, kinds of cards, and levels. If no card can grow, it
/// waits for one that can.
/// </summary>
public sealed class UpgradeTowerCardOnKillMonsterBuff(string explain, BuffTargetType targetType, float[] floats)
    : ListeningBuff(explain, targetType, [AtLeastOne(floats, 0), AtLeastOne(floats, 1), AtLeastOne(floats, 2)]), IBuffHud
{
    private readonly int _killPer = AtLeastOne(floats, 0);
    private readonly int _upgradeCardCount = AtLeastOne(floats, 1);
    private readonly int _upgradeCardLevel = AtLeastOne(floats, 2);
    private int _killProgress;
    private bool _hasPendingUpgrade;

    /// <summary>From the first monster on.</summary>
    public bool ShowInHud { get; private set; }

    public string HudKey => $"{RuntimeID}";

    public int HudSortOrder => (int)CsvID;

    public override string GetHudStackText() => $"{_killProgress}";

    protected override void Listen(EventManager.EventHandlerList events)
    {
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_Die, OnEnemyDie, events);
        EventManager.addEvent(EventName.Buff_TowerCardsChanged, TryResolvePendingUpgrade, events);
    }

    private static int AtLeastOne(float[] values, int index) => Math.Max((int)MathF.Round(ValueAt(values, index, absent: 1)), 1);

    private void OnEnemyDie(int runTimeID, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        ShowInHud = true;
        if (++_killProgress >= _killPer)
        {
            _killProgress -= _killPer;
            // One that still waits is not counted twice.
            _hasPendingUpgrade |= !TryApplyUpgradeOpportunity();
        }
        TryResolvePendingUpgrade();
        NotifyHudChanged();
    }

    private void TryResolvePendingUpgrade()
    {
        if (_hasPendingUpgrade && TryApplyUpgradeOpportunity())
        {
            _hasPendingUpgrade = false;
        }
    }

    // The hand answers before the send returns.
    private bool TryApplyUpgradeOpportunity()
    {
        var isApplied = false;
        EventManager.sendEvent<int, int, Action<bool>>(
            EventName.Buff_UpgradeTowerCards, _upgradeCardCount, _upgradeCardLevel, result => isApplied = result);
        return isApplied;
    }
}

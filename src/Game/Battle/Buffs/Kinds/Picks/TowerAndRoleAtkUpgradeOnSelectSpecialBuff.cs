/*
 * Puts an attack boost into force each time the event for boosts taken unseen brings a list that
 * is long enough.
 */
namespace Game;

/// <summary>Taking several boosts unseen makes towers and hero hit harder: how many at least, and the percent.</summary>
public sealed class TowerAndRoleAtkUpgradeOnSelectSpecialBuff(string explain, BuffTargetType targetType, float[] floats)
    : ListeningBuff(explain, targetType, floats)
{
    private const int AttackOfAll = 20014;

    private readonly int _greaterThanOrEqualToNum = (int)ValueAt(floats, 0);
    /// <summary>
    /// Stays in percent, unlike values that go through NormalizePercent, because it is handed on as
    /// the value of another boost.
    /// </summary>
    private readonly float _attackUpgradePercent = ValueAt(floats, 1);

    protected override void Listen(EventManager.EventHandlerList events) => EventManager.addEvent<List<BuffBase>>(
        EventName.Game_OnSpecialBuffSelectedEnd, OnPlayerSelectedSpecialBuffEnd, events);

    private void OnPlayerSelectedSpecialBuffEnd(List<BuffBase> buffs)
    {
        if (buffs.Count >= _greaterThanOrEqualToNum)
        {
            // Builds a new boost for each event that qualifies, and puts it into force without an
            // offer to the player.
            GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(AttackOfAll, [_attackUpgradePercent]));
        }
    }
}

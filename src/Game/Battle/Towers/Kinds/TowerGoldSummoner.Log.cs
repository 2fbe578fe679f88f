/*
 * Writes the summoner's state changes, counts and payouts to the log. The methods change nothing
 * and read the fields and shared lists as they are at that moment, so moving a call to before or
 * after a change alters what it reports.
 */
namespace Game;

// What developers can read about it. Nothing is put together unless the log is on.
public sealed partial class TowerGoldSummoner
{
    /// <summary>
    /// Reserved is Active plus Cooldown, the same sum that RefreshFrozenQueue holds against the
    /// maximum: one of each makes 2.
    /// </summary>
    private static void LogDispatch() => ZyLog.Log(LogModule.Tower, $"[GoldDispatch] active={CountIn(GoldSummonerState.Active)} "
        + $"reserved={CountIn(GoldSummonerState.Active) + CountIn(GoldSummonerState.Cooldown)} max={GetMaxActiveCount()} "
        + $"frozenQueue={s_frozenQueue.Count}");

    private void LogNumbers(string occasion) => ZyLog.Log(LogModule.Tower, $"{LogName} [{occasion}] activation={m_baseActivationDuration} "
        + $"cooldown={m_baseCooldownDuration} maxActive={m_baseMaxActiveCount}");

    private void LogRegister() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [GoldRegister] total={s_towers.Count} active={CountIn(GoldSummonerState.Active)} max={GetMaxActiveCount()}");

    private void LogUnregister() => ZyLog.Log(LogModule.Tower, $"{LogName} [GoldUnregister] total={s_towers.Count}");

    private void LogNoRoom(string occasion) => ZyLog.Log(LogModule.Tower,
        $"{LogName} {occasion} active={CountIn(GoldSummonerState.Active)} max={GetMaxActiveCount()}");

    private void LogDispatched() => ZyLog.Log(LogModule.Tower, $"{LogName} [GoldDispatchToCooldown]");

    /// <summary>
    /// Tells the state asked for, not the one reached. If there is no room for another Active one,
    /// both lines say Active and LogState then says Frozen.
    /// </summary>
    private void LogRequest(GoldSummonerState state)
    {
        ZyLog.Log(LogModule.Tower, $"{LogName} [GoldRequest{state}]");
        ZyLog.Log(LogModule.Tower, $"{LogName} [GoldEnter{state}]");
    }

    /// <summary>
    /// Reads m_state, so Enter calls it only after setting the new state.
    /// </summary>
    private void LogState() => ZyLog.Log(LogModule.Tower, $"{LogName} [GoldState] -> {m_state}");

    private void LogFrozenQueue() => ZyLog.Log(LogModule.Tower, $"{LogName} [GoldFrozenQueue] queueCount={s_frozenQueue.Count}");

    private void LogProgressMax() => ZyLog.Log(LogModule.Tower, $"{LogName} [GoldProgressMax] activation={m_cdProgress.Max:0.00}");

    /// <summary>
    /// Called before WaitForHero clears the timer, so it shows the seconds that are lost.
    /// </summary>
    private void LogReset() => ZyLog.Log(LogModule.Tower, $"{LogName} [GoldActiveReset] heroOutRange timer={m_timer:0.00}");

    private void LogScore(string moment) =>
        ZyLog.Log(LogModule.Tower, $"{LogName} [GoldBaseRewardAmount] {moment}={GameData.Instance.RewardStageBaseScore}");

    private void LogClaims() =>
        ZyLog.Log(LogModule.Tower, $"{LogName} [GoldRewardClaimCount] count={GameData.Instance.GoldSummonerRewardClaimCount}");

    private void LogGold()
    {
        ZyLog.Log(LogModule.Tower, $"{LogName} [GoldPickupSpawn] count={GoldPickupSpawnCount} radius={GoldPickupSpawnRadius}");
        ZyLog.Log(LogModule.Tower, $"{LogName} [GoldRewardAnimEnd]");
    }
}

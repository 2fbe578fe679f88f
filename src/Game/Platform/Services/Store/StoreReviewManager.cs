namespace Game;

/// <summary>Has the store ask each player once what he thinks of the game, after his first ordinary stage.</summary>
public static class StoreReviewManager
{
    private const string PendingKeyPrefix = "StoreReview_FirstNormalStage_Pending_";
    private const string RequestedKeyPrefix = "StoreReview_FirstNormalStage_Requested_";

    /// <summary>The player has earned it and was not asked yet.</summary>
    public static bool HasPendingRequest => CurrentUserId > 0 && IsSupportedChannel && IsSet(PendingKeyPrefix) && !IsSet(RequestedKeyPrefix);

    private static int CurrentUserId => UserManager.Current?.UserId ?? 0;

    private static bool IsSupportedChannel => ClientEnv.GetChannelName() == "google";

    /// <param name="battleStage">The stage that was played.</param>
    /// <param name="previousStage">How far the player was before; <paramref name="newStage"/> how far he is now.</param>
    /// <param name="settleResult">1 when the server has accepted the battle.</param>
    public static void RecordFirstNormalStageClear(int battleStage, int previousStage, int newStage, int settleResult)
    {
        if (battleStage == 1 && previousStage == 1 && newStage > 1 && settleResult == 1
            && IsSupportedChannel && CurrentUserId > 0 && !IsSet(RequestedKeyPrefix))
        {
            Storage.Preferences.Set(PendingKeyPrefix + CurrentUserId, 1);
        }
    }

    /// <summary>False when the store does not want to; then the next way into the hall tries again.</summary>
    public static bool RequestReview()
    {
        if (!HasPendingRequest)
        {
            return false;
        }
        var code = NativeBridge.Call("requestReview", "");
        if (code != NativeBridge.ResultAccepted)
        {
            ZyLog.LogWarning(LogModule.Sys, $"[StoreReview] request rejected: {NativeBridge.DescribeResult(code)}");
            return false;
        }
        Storage.Preferences.Set(RequestedKeyPrefix + CurrentUserId, 1);
        Storage.Preferences.Delete(PendingKeyPrefix + CurrentUserId);
        ZyLog.Log(LogModule.Sys, "[StoreReview] request accepted by native store API.");
        return true;
    }

    private static bool IsSet(string prefix) => Storage.Preferences.GetInt(prefix + CurrentUserId) == 1;
}

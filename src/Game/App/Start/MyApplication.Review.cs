/*
 * Asks for a store review once the hall is free of other screens, and again free after a short
 * delay. EnterHall starts the routine when a request is pending. It ends when it has asked, when
 * the request is gone or when the player leaves the hall.
 */
namespace Game;

// The store's question to the player waits until nothing else asks for his attention.
public sealed partial class MyApplication
{
    private const float ReviewDelaySec = 0.75f;

    private Routine? _storeReviewRoutine;

    private static bool IsHallFree =>
        GlobalData.Instance.CurScene == SceneType.Hall && IsShown(UiConfig.UiHallMain)
        && !ActivityQueueManager.IsActivityQueueBlocked && !IsShown(UiConfig.UiFirstRecharge)
        && !GuideManager.Instance.IsGuideRunning();

    private void StartStoreReview()
    {
        // Entering the hall twice would otherwise leave two routines that both ask.
        _storeReviewRoutine?.Stop();
        _storeReviewRoutine = StartRoutine(RequestStoreReviewWhenHallReady());
    }

    private static IEnumerator<Wait> RequestStoreReviewWhenHallReady()
    {
        yield return Wait.Frame;
        while (StoreReviewManager.HasPendingRequest && GlobalData.Instance.CurScene == SceneType.Hall)
        {
            if (!IsHallFree)
            {
                yield return Wait.Frame;
                continue;
            }
            yield return Wait.RealSeconds(ReviewDelaySec);
            if (IsHallFree)
            {
                StoreReviewManager.RequestReview();
                yield break;
            }
        }
    }
}

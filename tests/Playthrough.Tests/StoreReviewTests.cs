/*
 * Follows a request for a store review from the first victory to the question on the screen or in
 * the native shell. RecordFirstNormalStageClear leaves a pending request, and entering the hall is
 * the moment in which it may be put to the player. The tests watch HasPendingRequest and the calls
 * that a scripted shell receives. Each one switches to an edition with a store channel before it
 * waits for the hall.
 */
using Game;
using Game.Tests;

namespace Playthrough.Tests;

/// <summary>The store's question to the player, where there is a store.</summary>
public sealed class StoreReviewTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void On_a_desktop_a_notice_stands_in_for_the_store()
    {
        _player.UseEdition("""{"channelName": "google"}""");
        _player.WaitFor("UiHallMain");
        StoreReviewManager.RecordFirstNormalStageClear(1, previousStage: 1, newStage: 2, settleResult: 1);
        // Recording the victory shows nothing by itself; the hall event brings up the notice, and
        // confirming it uses up the request.
        EventManager.sendEvent(EventName.System_EnterHall);
        _player.Tap("UiTips:btnConfirm");
        Assert.False(StoreReviewManager.HasPendingRequest);
    }

    /// <summary>The player may have been logged out before he could be told, and has no button for it until then.</summary>
    [Fact]
    public void The_store_waits_until_the_player_knows_what_his_first_stage_has_opened()
    {
        _player.UseEdition("""{"channelName": "google"}""");
        _player.WaitFor("UiHallMain");
        StoreReviewManager.RecordFirstNormalStageClear(1, previousStage: 1, newStage: 2, settleResult: 1);
        GuideManager.Instance.NotifyGameEvent("battle_stage_1_clear");
        // Logging out leaves two things open at once, the guide for the cleared stage and the
        // review. The taps below fix their order: the unlock message, the guided tap and the quest
        // list come first, the review notice last.
        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLoginPlatform:btnVisitor");
        _player.Tap("UiFeatureUnlock:btnConfirm");
        _player.TapAt("UiGuideMask:focusFrame");
        _player.Tap("UiQuestList:btnClose");
        _player.Tap("UiTips:btnConfirm");
        Assert.False(StoreReviewManager.HasPendingRequest);
    }

    [Fact]
    public void Each_player_is_asked_once_and_only_while_the_hall_is_free()
    {
        _player.UseEdition("""{"channelName": "google"}""");
        // The shell first answers that it cannot ask, so that the request stays pending and a
        // later visit to the hall tries again.
        ScriptedShell store = new() { Answer = static _ => NativeBridge.ResultNotSupported };
        NativeBridge.Shell = store;
        _player.WaitFor("UiHallMain");
        WaitForServer();
        // A step from stage 2 to 3 leaves no request; only the step from 1 to 2 below does.
        StoreReviewManager.RecordFirstNormalStageClear(1, previousStage: 2, newStage: 3, settleResult: 1);
        Assert.False(StoreReviewManager.HasPendingRequest);
        StoreReviewManager.RecordFirstNormalStageClear(1, previousStage: 1, newStage: 2, settleResult: 1);

        // A screen over the hall holds the question back, even though the hall event has been sent
        // and a second has passed.
        UiManager.Instance.Show<UiWaitFor>(UiConfig.UiWaitFor);
        _player.WaitFor("UiWaitFor");
        EnterHall();
        Assert.Equal(0, Questions());
        UiManager.Instance.Hide(UiConfig.UiWaitFor);
        // The hall must stay free for a while after the screen has gone: at 0.7 seconds nothing is
        // asked yet, at 0.9 the question has come.
        _player.Pass(0.7);
        Assert.Equal(0, Questions());
        _player.Pass(0.2);
        Assert.Equal(1, Questions());

        // Once the shell accepts, the request is spent. Of three more visits only the first asks,
        // which makes two questions with the refused one.
        store.Answer = static _ => NativeBridge.ResultAccepted;
        for (var visit = 0; visit < 3; visit++)
        {
            EnterHall();
        }
        Assert.Equal(2, Questions());

        void EnterHall()
        {
            EventManager.sendEvent(EventName.System_EnterHall);
            WaitForServer();
            _player.Pass(1);
        }

        // While a request waits, the game opens and closes the same waiting screen by itself.
        void WaitForServer() => _player.WaitUntil(static () => !SocketManager.Instance.IsWaiting, "the server");

        int Questions() => store.Calls.Count(static call => call.StartsWith("requestReview"));
    }
}

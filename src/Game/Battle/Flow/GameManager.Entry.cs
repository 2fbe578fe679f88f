using MessageStruct;

namespace Game;

// The way into a battle: the server agrees first, then each step waits for the one before, and no second one can begin meanwhile.
public sealed partial class GameManager
{
    private BattleEntryState m_battleEntryState;
    private int m_requestedServerStage;
    private int m_requestedBattleStage;
    private S_To_C_1007? m_pendingStageData;

    public BattleEntryState EntryState => m_battleEntryState;

    public bool IsEnteringOrInBattle => m_battleEntryState != BattleEntryState.Idle;

    /// <summary>The battle goes on without the server, and nobody wants to hear of the connection.</summary>
    public bool m_isBattleNetworkSilent { get; private set; }

    /// <summary>By which the server knows the battle that is played here, or about to be; empty for none.</summary>
    public static string BattleId => Peek is { m_battleEntryState: >= BattleEntryState.StageAccepted } ? GameData.Instance.CurBattleId : "";

    internal void SetNetworkSilent(bool isSilent) => m_isBattleNetworkSilent = isSilent;

    public void RequestStartStage(int stage, Action? onOk, Action<S_To_C_1007>? onFail, bool isAd) => RequestStartStage(stage, stage, onOk, onFail, isAd);

    /// <summary>Asks the server for a battle. While another one is under way nothing happens, and neither callback comes.</summary>
    /// <param name="serverStage">The stage as the server counts it.</param>
    /// <param name="battleStage">The stage whose map and waves are played.</param>
    /// <param name="onFail">Gets the server's refusal; one without words when its answer was lost.</param>
    public void RequestStartStage(int serverStage, int battleStage, Action? onOk, Action<S_To_C_1007>? onFail, bool isAd)
    {
        if (IsEnteringOrInBattle)
        {
            ZyLog.Log(LogModule.Battle, $"RequestStartStage ignored. serverStage={serverStage}, battleStage={battleStage}, currentState={EntryState}");
            return;
        }
        (m_requestedServerStage, m_requestedBattleStage) = (serverStage, battleStage);
        m_isBattleNetworkSilent = false;
        m_battleEntryState = BattleEntryState.RequestingStage;
        if (GlobalData.Instance.TestPath)
        {
            m_battleEntryState = BattleEntryState.StageAccepted;
            onOk?.Invoke();
            return;
        }
        C_To_S_1007 request = new() { id = serverStage, is_ad = isAd, battle_stage = battleStage };
        KeptSettlement.SendFirst(
            _ => SocketManager.Instance.SendMsg(
                () => request,
                reply => OnStartStageReply(battleStage, reply, onOk, onFail),
                lost: () =>
                {
                    AbortStartStageRequest();
                    onFail?.Invoke(default);
                }),
            failed: info => OnStartStageReply(battleStage, new S_To_C_1007 { ret = Ret.ServerTrouble, info = info }, onOk, onFail));
    }

    /// <summary>The line over which the server was asked is gone.</summary>
    public void AbortStartStageRequest()
    {
        if (m_battleEntryState == BattleEntryState.RequestingStage)
        {
            ZyLog.Log(LogModule.Net, "<color=yellow>[Net] 网络中断,复位 RequestStartStage 在途标记</color>");
            ResetBattleEntryFlow("start-stage request aborted");
        }
    }

    /// <summary>
    /// Until a new player has had his lessons, every way to the stages leads into the next one: a lesson is no progress that opens others.
    /// </summary>
    /// <returns>False when they are over.</returns>
    public bool TryStartLesson()
    {
        var stage = UserManager.Current?.StageInfo.stage ?? 0;
        if (GlobalData.IsNormalStage(stage))
        {
            return false;
        }
        StartLesson(stage);
        return true;
    }

    /// <summary>It costs nothing, so nobody is asked.</summary>
    /// <param name="refused">For who stands where nothing else leads on.</param>
    public void StartLesson(int stage, Action? refused = null) => RequestStartStage(
        stage,
        () => EventManager.sendEvent(EventName.System_In_GameScene, stage, 0),
        _ =>
        {
            Screens.Say(CommonTextKeys.StageRefused);
            refused?.Invoke();
        },
        isAd: false);

    /// <summary>The player does not get into the battle after all. What the way there has cost comes back with the profile.</summary>
    public void TurnBack(string reason)
    {
        ResetBattleEntryFlow(reason);
        UserManager.ReadAnew();
        EventManager.sendEvent(EventName.System_EnterHall);
    }

    public void ResetBattleEntryFlow(string reason)
    {
        if (reason.Length > 0)
        {
            ZyLog.Log(LogModule.Battle, $"Reset battle entry flow. state={EntryState}, reason={reason}");
        }
        m_battleEntryState = BattleEntryState.Idle;
        (m_requestedServerStage, m_requestedBattleStage) = (0, 0);
        m_isBattleNetworkSilent = false;
        m_pendingStageData = null;
    }

    public bool TryBeginBattleAssetLoading(int stage) =>
        TryStep(stage, BattleEntryState.StageAccepted, BattleEntryState.LoadingBattleAssets, "battle load");

    public bool TryBeginBattleInitialization(int stage) =>
        TryStep(stage, BattleEntryState.LoadingBattleAssets, BattleEntryState.InitializingBattle, "battle initialization");

    /// <summary>The board is ready.</summary>
    public void MarkBattleEntered()
    {
        if (m_battleEntryState == BattleEntryState.InitializingBattle)
        {
            m_battleEntryState = BattleEntryState.InBattle;
        }
    }

    /// <summary>Takes the last steps and tells when everything is there. Play begins with <see cref="PlayEnterAnimation"/>.</summary>
    public void Enter(int stage, int difficulty, Action entered)
    {
        if (!TryBeginBattleInitialization(stage))
        {
            return;
        }
        Init(stage, difficulty);
        Reload(null, () =>
        {
            MarkBattleEntered();
            entered();
        });
    }

    private void OnStartStageReply(int battleStage, in S_To_C_1007 reply, Action? onOk, Action<S_To_C_1007>? onFail)
    {
        if (reply.ret != 1)
        {
            ResetBattleEntryFlow("start-stage request rejected");
            onFail?.Invoke(reply);
            return;
        }
        TakeDifficulty(reply);
        CsvConfigManager.ApplyServerStageConf(battleStage, reply.stage_conf);
        m_pendingStageData = reply;
        m_isBattleNetworkSilent = true;
        m_battleEntryState = BattleEntryState.StageAccepted;
        onOk?.Invoke();
    }

    private static void TakeDifficulty(in S_To_C_1007 reply)
    {
        var data = GameData.Instance;
        data.ResetDynDiffState();
        data.CurHpFactor = reply.hp_factor > 0 ? reply.hp_factor : 1;
        data.CurBattleId = reply.battle_id ?? "";
    }

    private bool TryStep(int stage, BattleEntryState from, BattleEntryState to, string what)
    {
        if (m_battleEntryState != from || stage != m_requestedBattleStage)
        {
            ZyLog.LogWarning(LogModule.Battle, $"Ignore duplicate/invalid {what}. stage={stage}, requestedBattleStage={m_requestedBattleStage}, "
                + $"requestedServerStage={m_requestedServerStage}, state={EntryState}");
            return false;
        }
        m_battleEntryState = to;
        return true;
    }
}

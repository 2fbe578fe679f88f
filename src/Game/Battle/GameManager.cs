namespace Game;

/// <summary>Drives a battle from the request at the server to the return into the hall.</summary>
public sealed partial class GameManager : Manager<GameManager>
{
    private int m_curStage;
    private int m_curDifficulty;

    public void Init(int stage, int difficulty) => (m_curStage, m_curDifficulty) = (stage, difficulty);

    /// <summary>The battle begins with the zoom onto the field.</summary>
    public void PlayEnterAnimation() =>
        ZyLog.Log(LogModule.Battle, $"开始关卡:{m_curStage}, difficulty={m_curDifficulty}, steps={m_pendingStageData?.step?.Length ?? 0}");
}

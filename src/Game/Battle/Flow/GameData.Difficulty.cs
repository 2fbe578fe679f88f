namespace Game;

// What the server said of this battle, and what it is told at the end. It comes before Init and stays readable after the battle.
public sealed partial class GameData
{
    private string m_curBattleId = "";

    public string CurBattleId
    {
        get => m_curBattleId;
        set => m_curBattleId = value ?? "";
    }

    /// <summary>Factor on the health of monsters whose stage adapts to the player.</summary>
    public float CurHpFactor { get; set; } = 1;

    /// <summary>The player left a battle that was not lost yet. Whoever refuses to go on after a monster came through was beaten.</summary>
    public bool CurIsGiveUp { get; set; }

    /// <summary>One more than the highest wave that has begun.</summary>
    public int CurMaxWave { get; set; }

    public void ResetDynDiffState() => (CurBattleId, CurIsGiveUp, CurHpFactor, CurMaxWave) = ("", false, 1, 0);

    public void UpdateCurMaxWave(int wave) => CurMaxWave = Math.Max(CurMaxWave, wave);
}

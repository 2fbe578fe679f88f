/*
 * Gives the clip names that AudioManager looks up: fixed ones as constants, those of battles and
 * weapons built from a stage or weapon number.
 */
namespace Game;

/// <summary>The names of sounds and songs that code plays.</summary>
public static class AudioClipName
{
    public const string MainMusic = "mainMusic";
    public const string LoginMusic = "login";
    public const string HallMusic = "hallmain";
    public const string BtnClick = "btnClick";
    public const string TestSound = "testSound";

    // Ordinary stages take the first songs in turn.
    private const int OrdinarySongs = 5;

    /// <summary>
    /// Resource stages are asked first, so their numbers never reach the remainder. Ordinary stages
    /// count from 1: 5 gives battle_5, 6 gives battle_1 again.
    /// </summary>
    public static string GetBattleMusic()
    {
        var stage = GameData.Instance.m_curGameStage;
        if (GameData.IsGoldResourceStage(stage))
        {
            return "battle_6";
        }
        if (GameData.IsExpResourceStage(stage))
        {
            return "battle_7";
        }
        return stage == GameData.ChallengeStageID ? "battle_8" : $"battle_{((stage - 1) % OrdinarySongs) + 1}";
    }

    public static string GetWeaponSound(int weaponId) => $"weapon_{weaponId}";
}

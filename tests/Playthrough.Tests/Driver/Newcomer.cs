using System.Numerics;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>
/// A new player who always does the next thing that the screen offers, and so finds his way from wherever the game has put him. His
/// program may die at any moment: the next one finds what lay on the disk then.
/// </summary>
public sealed class Newcomer : IDisposable
{
    private const int LastWave = 15;
    private const string Card = "UiGameMain/hand/ScrollView/cards/towerGrid";
    private const string Picks = "UiGameMain/picks";
    private const string FirstPick = "UiGameMain/picks/root/content/first";

    private readonly LanguageType _language;
    private string _folder = Directory.CreateTempSubdirectory("newcomer-").FullName;

    public Newcomer(LanguageType language)
    {
        _language = language;
        Player = Start();
    }

    public TestPlayer Player { get; private set; }

    /// <summary>Waits until there is something to do, and says what he is in the middle of.</summary>
    public string Look()
    {
        const double glance = 0.4;
        string? moment = null;
        Player.WaitUntil(
            () =>
            {
                moment = FindMoment();
                if (moment != null)
                {
                    // What has just come may be covered at once by something else.
                    Player.Pass(glance);
                }
                return moment != null && moment == FindMoment();
            },
            "something to do");
        return moment!;
    }

    public void Do(string moment)
    {
        switch (moment)
        {
            case "story":
                Player.Tap("UiGuideOpening:btnPass");
                break;
            case "reward":
                Player.Pass(2);
                Player.TapAt("UiGetReward:closeInfo");
                Player.WaitUntil(() => !Sees("UiGetReward"), "the end of the reward");
                break;
            case "news":
                Player.Tap("UiFeatureUnlock:btnConfirm");
                break;
            case "offer":
                Player.Tap(FirstPick);
                // The cards take their leave.
                Player.Pass(1);
                break;
            case "walk":
                Player.Hold("UiGameMain/joystick", new Vector2(-80, 0));
                Player.WaitUntil(static () => !GuideManager.Instance.IsGuideRunning(), "the end of the first lesson");
                Player.LetGo();
                break;
            case "build":
                Player.DragInwards(Card, new Vector2(250, 380));
                break;
            case "battle":
                WinBattle();
                break;
            case "gift":
                Player.Tap("UiOnlineReward:btnClose");
                break;
            case "starter gifts":
                Player.Tap("UiFirstRecharge:closeBtn");
                break;
            case "quests":
                Player.Tap("UiQuestList:btnClose");
                break;
            case "check-in":
                Player.Tap("UiAttendance:btnClose");
                break;
            case "guide_picnic 1":
                // It only shows the way.
                Player.Tap("UiStageSelect:btnClose");
                break;
            case "stages":
                Player.Tap("UiStageSelect/root/page@/main/buttons/battle/start");
                break;
            case "hall":
                Player.Tap("UiHallMain:btnStartGame");
                break;
            case "page":
                Player.Tap("UiWindowBottomBar/bar/tabs/home");
                break;
            case var _ when moment.StartsWith("result", StringComparison.Ordinal):
                Player.Tap("UiGameReward:btnGetReward");
                break;
            default:
                Player.TapAt("UiGuideMask:focusFrame");
                break;
        }
    }

    public void DieAndStartAgain()
    {
        var left = Crash.LeaveBehind(_folder);
        Dispose();
        _folder = left;
        Player = Start();
    }

    /// <summary>In the same program.</summary>
    public void LogOutAndComeBack()
    {
        LoginManager.Instance.ReturnToInitialLogin();
        Player.Tap("UiLogin:btnRealVisitor");
    }

    public void Dispose()
    {
        Player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private TestPlayer Start() =>
        new(_folder, preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)_language), skipFirstStage: false);

    private string? FindMoment()
    {
        if (SocketManager.Instance.IsWaiting || Sees("UiWaitFor") || Sees("WaitMask") || Sees("UiLoading"))
        {
            return null;
        }
        if (Sees("UiWindowBottomBar") && !AssetBundleManager.Instance.IsBundleLoaded(AssetBundleName.HallOther))
        {
            // For him this takes a moment, but here hours go by while it is read.
            return null;
        }
        var guide = GuideManager.Instance;
        return Sees("UiGuideOpening:btnPass") ? "story"
            : Sees("UiGameReward:btnGetReward") ? $"result of {GameData.Instance.CurGameStage}"
            : Sees("UiGetReward:closeInfo") ? "reward"
            : Sees("UiFeatureUnlock") ? Sees("UiFeatureUnlock:btnConfirm") ? "news" : null
            : Player.IsInView("UiGuideMask:focusFrame") ? $"{guide.GetCurrentGuideKey()} {guide.GetCurrentStepIndex()}"
            : Sees(Picks) ? Sees(FirstPick) ? "offer" : null
            : Sees("UiGameMain") ? FindMomentOfBattle(guide)
            : Sees("UiOnlineReward:btnClose") ? "gift"
            : Sees("UiFirstRecharge:closeBtn") ? "starter gifts"
            : Sees("UiQuestList:btnClose") ? "quests"
            : Sees("UiAttendance:btnClose") ? "check-in"
            : Sees("UiStageSelect:btnClose") ? "stages"
            : Sees("UiHallMain:btnStartGame") ? "hall"
            : Sees("UiWindowBottomBar/bar/tabs/home") ? "page"
            : null;
    }

    private bool Sees(string path) => Player.Find(path) != null;

    private string? FindMomentOfBattle(GuideManager guide) =>
        guide.IsGuideRunning() ? Sees("UiFingerHelper/finger") ? "walk" : null
        : TowerManager.Instance.GetAllTower().Count > 0 ? "battle"
        : Sees(Card) ? "build"
        : null;

    /// <summary>The leader of the last wave falls.</summary>
    public static void WinBattle()
    {
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, LastWave, LastWave);
        EventManager.sendEvent(EventName.Game_Enemy_Die, 0, EnemyType.Boss, EnemySpawnSource.Wave, 0);
        EventManager.sendEvent(EventName.DebugEndGame);
    }
}

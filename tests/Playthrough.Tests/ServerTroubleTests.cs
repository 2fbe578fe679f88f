/*
 * Puts a line between game and server that answers with an error in place of the server while
 * _isInTrouble is set. Each test reaches the hall before the trouble starts. Ask then does one
 * thing that needs the server, waits until Words can be read and are gone again, and clears the
 * screens for the next thing.
 */
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>While the server has a trouble of its own, the player reads what it is, and nothing that is not true.</summary>
public sealed class ServerTroubleTests : IDisposable
{
    private const string Words = "The disk is full.";

    private readonly TestPlayer _player = new();
    /// <summary>
    /// The line looks at this for each message, not only when it is made, so a change works at once
    /// on a line that is already open.
    /// </summary>
    private bool _isInTrouble;

    public ServerTroubleTests() => SocketManager.CreateSocket = address => new DeafLine(address, _player.World.MainLoop, _ => _isInTrouble)
    {
        Answer = $$"""{"ret":{{Ret.ServerTrouble}},"info":"{{Words}}","err":"{{Words}}"}""",
    };

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Whatever_the_player_asks_he_reads_the_servers_own_words()
    {
        _player.WaitFor("UiHallMain");
        _player.Game.GiveEverything();
        // Learns one ability while the server still answers, so that there is one to forget below.
        // The answer has to be in before the trouble begins.
        Learn();
        _player.WaitForServer();
        _isInTrouble = true;
        Ask(Learn);
        Ask(AbilityManager.Instance.ForgetAllAbility);
        Ask(SeasonPassManager.Instance.UnlockToNextLevel);
        Ask(UiConfig.UiAttendance, "btnRevice");
        Ask(UiConfig.UiCDK, "btnConfirm", "inputCDK");
        Ask(UiConfig.UiRename, "btnConfirm", "userNameInput");
        Ask(() =>
        {
            UiManager.Instance.Show(UiConfig.UiStageSelect);
            _player.Tap("UiStageSelect/root/page@/main/buttons/battle/start");
        });
        Ask(() =>
        {
            UiManager.Instance.Show(UiConfig.UiStageSelect);
            var page = _player.WaitFor("UiStageSelect/root/page@/main").Get<UiStageSelectNormalPage>()!;
            _player.TapAt(page.GetGuideFirstClaimableRewardTarget()!.Object);
        });
        Ask(static () => RankManager.Instance.GetRankInfo(RankType.Level));
        // Takes a hero who is not in use, so that there is a change to ask the server for.
        Ask(() => HeroManager.Instance.UseHero(UserManager.Current!.Hero!.Find(static hero => hero.in_use == 0).id));
        Ask(() =>
        {
            UiManager.Instance.Show(UiConfig.UiInventory);
            _player.Tap("UiInventory/root/equipment/loadouts/2");
        });
        Ask(static () => InventoryManager.Instance.DiscardCaptureByRarity(1));
        Ask(static () => InventoryManager.Instance.StatueControll(StatueChange.StatueSellAll, 0, 1, false, null));
    }

    [Fact]
    public void When_the_trouble_is_over_the_season_pass_has_only_to_be_opened_again()
    {
        _player.WaitFor("UiHallMain");
        _isInTrouble = true;
        Ask(static () => UiManager.Instance.Show(UiConfig.UiSeasonPass));
        _isInTrouble = false;
        // Ask has closed the screen, so this opens it anew. A digit in the time shows that real
        // data came, and not the error.
        UiManager.Instance.Show(UiConfig.UiSeasonPass);
        _player.WaitUntil(() => _player.TextOf("UiSeasonPass:activityTime").Any(char.IsDigit), "the end of the season");
    }

    /// <summary>
    /// Picks the first ability that is locked at the time of the call, so a later call finds
    /// another one once the first is learnt.
    /// </summary>
    private static void Learn() => AbilityManager.Instance.UpgradeAbility(
        CsvConfigManager.GetConfig<CsvAbilityTree>().First(static row => AbilityManager.Instance.GetAbilityNodeState(row.ID) == AbilityState.LOCK).ID);

    private void Ask(UiConfigStruct screen, string button, string? field = null) => Ask(() =>
    {
        UiManager.Instance.Show(screen);
        if (field != null)
        {
            _player.Type($"{screen.name}:{field}", "Robin");
        }
        _player.Tap($"{screen.name}:{button}");
    });

    private void Ask(Action ask)
    {
        ask();
        _player.WaitForText(Words);
        // The words are the same each time. If they were still on the screen, the next Ask would
        // take them for its own answer.
        _player.WaitUntil(() => !_player.Texts.Contains(Words), "the message to go");
        UiManager.Instance.HideAllExcept(UiConfig.UiHallMain, UiConfig.UiWindowBottomBar);
    }
}

/*
 * Plays the part of a phone for a running game: messages pushed by the server about playing time,
 * our own advertisement, a login answered by a file, a page opened by the shell, and the queue of
 * statistics. xUnit makes a new instance for each test, so each has its own TestPlayer, which the
 * constructor takes as far as the hall. Callbacks write into _lines, and WaitForLine lets the game
 * go on until the expected line stands there.
 */
using Engine;
using Game;
using MessageStruct;

namespace Playthrough.Tests;

/// <summary>What a phone would do for the game, the rules on playing time, and the statistics.</summary>
public sealed class PlatformTests : IDisposable
{
    private readonly TestPlayer _player = new();
    private readonly List<string> _lines = [];

    public PlatformTests() => _player.WaitFor("UiHallMain");

    public void Dispose() => _player.Dispose();

    private void WaitForLine(string line) => _player.WaitUntil(() => _lines.Contains(line), $"'{line}' after '{string.Join(", ", _lines)}'");

    [Fact]
    public void A_notice_on_playing_time_can_be_closed_and_the_last_one_ends_the_game()
    {
        // The rules are for children.
        var user = UserManager.Current!.UserId;
        UserManager.SetUserData(new CustomUser { user_id = user, state = 2 });
        _player.Game.Host.Server!.Push(user, new S_To_C_2003());
        _player.Tap("UiAddictionTips:btnClose");
        _player.WaitUntil(() => _player.Find("UiAddictionTips") == null, "the hall alone");
        Assert.False(_player.World.QuitRequested);

        // Unlike the notice before, this one offers only the exit, so Escape has nothing to go
        // back to and has to end the game.
        _player.Game.Host.Server.Push(user, new S_To_C_2001 { item_flag = (int)ServerPush.ChangeInfoType.Addiction });
        _player.WaitFor("UiAddictionTips:btnExit");
        Assert.Null(_player.Find("UiAddictionTips:btnClose"));
        _player.Pass(1);
        _player.PressKey(Key.Escape);
        _player.WaitUntil(() => _player.World.QuitRequested, "the end");
    }

    [Fact]
    public void Only_who_watches_our_advertisement_to_its_end_is_rewarded()
    {
        Watch();
        _player.Tap("HouseAd/root/close");
        WaitForLine("Abandoned");

        Watch();
        _player.WaitFor("HouseAd/root/done");
        _player.Tap("HouseAd/root/close");
        WaitForLine("reward");
        // Each view adds exactly two lines in this order. Closing before "done" appears gives the
        // reason and no reward, closing after it gives the reward and no reason.
        Assert.Equal(["opened by house", "Abandoned", "opened by house", "reward"], _lines);

        void Watch() => AdBridge.Instance.ShowRewarded(
            "gift", null, network => _lines.Add("opened by " + network), () => _lines.Add("reward"), reason => _lines.Add($"{reason}"));
    }

    [Fact]
    public void A_file_answers_in_place_of_the_platform_for_trying_out()
    {
        var answers = Path.Combine(_player.Game.DataFolder, "platform.json");
        // Has to lie there before SignIn is called. The answer is read like a query:
        // provider=apple and userId=u become the line "Apple u".
        File.WriteAllText(answers, """{"login": "success=true&provider=apple&userId=u&idToken=t"}""");
        LoginBridge.Instance.SignIn(result => _lines.Add($"{result.Provider} {result.UserId}"));
        WaitForLine("Apple u");

    }

    [Fact]
    public void The_page_for_questions_opens_where_the_edition_has_one()
    {
        Visitor visitor = new();
        Device.Shell = visitor;
        UiManager.Instance.Show(UiConfig.UiMenu);
        _player.Tap("UiMenu:btnService");
        _player.WaitForText(LocalizedUtil.Instance.StringHelper("5cb564eb-860c-47f4-9a31-826117e841d7"));
        _player.UseEdition("""{"customerServiceUrl": "https://help.example"}""");
        _player.Tap("UiMenu:btnService");
        Assert.Equal(["https://help.example/"], visitor.Pages);
        // The shell is static and would otherwise outlive this test.
        Device.Shell = null;
    }

    [Fact]
    public void The_server_takes_the_statistics()
    {
        // Without events in the queue at the start, the wait below would succeed at once and prove
        // nothing.
        Assert.NotEqual(0, DotSystem.Instance.GetQueueCount());
        _player.WaitUntil(() => DotSystem.Instance.GetQueueCount() == 0, "the server to take all events");
    }
}

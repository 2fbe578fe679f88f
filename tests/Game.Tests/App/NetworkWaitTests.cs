/*
 * Checks when the waiting screen appears, which text it shows and what closes it, with a scripted
 * socket in place of the server. The constructor registers the templates and a socket factory
 * before it adds MyApplication and connects, since connecting already calls the factory. Tests
 * then send requests, let scene time run, answer or break the line through _socket, and read the
 * visible text through Shown.
 */
using MessageStruct;

namespace Game.Tests;

/// <summary>What the player sees while the server takes its time.</summary>
[Collection(StaticServices.Name)]
public sealed class NetworkWaitTests
{
    private readonly UiScene _scene = new();
    private ScriptedSocket _socket = null!;

    public NetworkWaitTests()
    {
        // Shown casts the index of the first active child to WaitForType, so the children must
        // stand in the order of the enum's values.
        _scene.AddTemplate(UiConfig.UiWaitFor, """
            <Object>
              <UiWaitFor><texts><Item>#0</Item><Item>#1</Item><Item>#2</Item></texts></UiWaitFor>
              <Object name="0"/><Object name="1"/><Object name="2"/>
            </Object>
            """);
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        // Every connection replaces _socket, so tests talk to the latest one. It opens at once,
        // which lets a reconnect succeed without further help.
        SocketManager.CreateSocket = address =>
        {
            _socket = new ScriptedSocket(address, _scene.World.MainLoop);
            _socket.Open();
            return _socket;
        };
        new SceneObject("Application").Add<MyApplication>();
        SocketManager.Instance.TryConnect();
        _scene.Run(0.1);
    }

    /// <summary>The text on the waiting screen, none while it is hidden.</summary>
    private UiWaitFor.WaitForType? Shown => _scene.Manager.IsUiValid(UiConfig.UiWaitFor)
        ? (UiWaitFor.WaitForType)_scene.Manager.GetUi(UiConfig.UiWaitFor)!.Object.Children.ToList().FindIndex(text => text.ActiveSelf)
        : null;

    private static void Ask() => SocketManager.Instance.SendMsg(static () => new C_To_S_1002(), static _ => { });

    [Fact]
    public void Quick_answers_cause_no_flicker()
    {
        Ask();
        // The screen is held back for about a second and a half: nothing after 1.4 seconds, the
        // text after 1.6.
        _scene.Run(1.4);
        Assert.Null(Shown);
        _scene.Run(0.2);
        Assert.Equal(UiWaitFor.WaitForType.Loading, Shown);
        _socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        _scene.Run(0.1);
        Assert.Null(Shown);
    }

    [Fact]
    public void A_payment_and_a_lost_line_say_so()
    {
        SocketManager.Instance.SendMsg(static () => new C_To_S_1052(), static _ => { });
        _scene.Run(2);
        Assert.Equal(UiWaitFor.WaitForType.PayRespone, Shown);
        _socket.Break();
        _scene.Run(1);
        Assert.Equal(UiWaitFor.WaitForType.Reconnect, Shown);
        // The factory hands out an open socket, so the line is back within these seconds and the
        // screen goes.
        _scene.Run(3);
        Assert.Null(Shown);
    }

    [Fact]
    public void A_request_that_nobody_answers_ends_in_a_toast()
    {
        Ask();
        _scene.Run(15.5);
        Assert.Null(Shown);
        Assert.True(_scene.Manager.IsUiValid(UiConfig.UiToast));
    }

    [Fact]
    public void Who_opened_the_waiting_screen_closes_it()
    {
        // Opened here and not by a request, so the answer below must not close it.
        _scene.Manager.Show<UiWaitFor>(UiConfig.UiWaitFor);
        Ask();
        _scene.Run(2);
        _socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        _scene.Run(0.1);
        Assert.True(_scene.Manager.IsUiValid(UiConfig.UiWaitFor));
    }

    [Fact]
    public void A_login_chosen_before_the_line_stands_goes_out_with_it()
    {
        // Unlike the factory of the constructor, this one leaves the socket closed until the test
        // opens it.
        SocketManager.CreateSocket = address => _socket = new ScriptedSocket(address, _scene.World.MainLoop);
        LoginManager.Instance.ReturnToInitialLogin();
        LoginManager.Instance.Login(0);
        _scene.Run(1);
        Assert.Equal(UiWaitFor.WaitForType.Reconnect, Shown);
        _socket.Open();
        _scene.Run(0.1);
        Assert.Equal([(int)EventName.Msg_LoginResponse], _socket.Sent.Select(static sent => sent.Head.func_id));

        // A second logout takes the choice back.
        LoginManager.Instance.ReturnToInitialLogin();
        LoginManager.Instance.Login(0);
        _scene.Run(0.1);
        // Returning to the login before the line stands must discard the pending login, so nothing
        // goes out on opening.
        LoginManager.Instance.ReturnToInitialLogin();
        _socket.Open();
        _scene.Run(0.1);
        Assert.Empty(_socket.Sent);
    }

    [Fact]
    public void A_battle_that_can_do_without_the_server_is_left_in_peace()
    {
        GameManager.Instance.RequestStartStage(1, null, null, isAd: false);
        _socket.Answer(1007, new S_To_C_1007 { ret = 1 });
        _scene.Run(0.1);
        Ask();
        // Long enough for an unanswered request to bring up the screen outside a battle.
        _scene.Run(4);
        _socket.Break();
        _scene.Run(1);
        Assert.Null(Shown);
        // With the battle over, the broken line is reported at once.
        GameManager.Instance.ResetBattleEntryFlow("left battle");
        _scene.Run(0.1);
        Assert.Equal(UiWaitFor.WaitForType.Reconnect, Shown);
    }
}

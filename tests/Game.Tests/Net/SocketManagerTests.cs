/*
 * Drives SocketManager through connecting, asking, losing the line and logging out, against
 * scripted sockets and a clock moved by hand. The constructor swaps in a socket factory, so a new
 * attempt lands in _sockets and runs _server when it connects. What the manager reports goes
 * through Note into _lines, stamped with _now, and tests compare that list with the lines they
 * expect. Run moves time and frames on, and an answer given to a socket is heard in the Run that
 * follows. Tests that need an open line call Connect first, which also empties the list.
 */
using MessageStruct;

namespace Game.Tests;

/// <summary>
/// xUnit does not run classes of one collection side by side, which matters here because they reset
/// and use the same static services.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class SocketManagerTests
{
    /// <summary>
    /// A quarter is exact in binary, so the sums stay exact and Run(3) takes twelve frames, with
    /// none added by rounding.
    /// </summary>
    private const double Step = 0.25;

    /// <summary>
    /// Initialisers run in the order written, so the reset is done before World.Current is read on
    /// the next line.
    /// </summary>
    private readonly ManualTime _time = StaticServices.Reset();
    private readonly World _world = World.Current;
    private readonly List<ScriptedSocket> _sockets = [];
    private readonly List<string> _lines = [];
    private readonly SocketManager _manager;
    private Action<ScriptedSocket> _server = static socket => socket.Open();
    private double _now;

    public SocketManagerTests()
    {
        SocketManager.CreateSocket = address =>
        {
            ScriptedSocket socket = new(address, _world.MainLoop);
            // _server is read when the socket connects, not when it is made, so a test may replace
            // it between attempts.
            socket.OnConnect = () => _server(socket);
            _sockets.Add(socket);
            Note("attempt");
            return socket;
        };
        _manager = SocketManager.Instance;
        _manager.OnConnected += () => Note("connected");
        _manager.OnDisconnected += (state, reason, retry, most) => Note($"{state} {reason} {retry}/{most}");
    }

    /// <summary>
    /// The newest socket. Before the first attempt the list is empty and this throws.
    /// </summary>
    private ScriptedSocket Socket => _sockets[^1];

    private void Note(string what) => _lines.Add($"{_now:0.##} {what}");

    private void Run(double seconds)
    {
        // Time moves before the frame runs, so what a frame brings is stamped with the end of its
        // step: an attempt at 0 that opens in the first frame is logged as connected at 0.25.
        for (var end = _now + seconds; _now < end;)
        {
            _now += Step;
            _time.Advance(Step);
            _world.Frame(null);
        }
    }

    private void Connect()
    {
        _manager.TryConnect();
        // One frame is enough for the default server to open the line, so a test that starts here
        // begins at 0.25.
        Run(Step);
        _lines.Clear();
    }

    /// <summary>
    /// A request without a lost handler still has its reply handler called when no answer comes,
    /// with a ret of 0, so a loss shows up as "reply 0". The note is written before then runs and
    /// so stays when then throws.
    /// </summary>
    private bool Ask(string name = "reply", Action? then = null) => _manager.SendMsg(static () => new C_To_S_1002(), reply =>
    {
        Note($"{name} {reply.ret}");
        then?.Invoke();
    });

    /// <summary>
    /// The dead server fails an attempt within a frame, the silent one after 5 s: 0 to 5, then 3 s
    /// of rest, then 8 to 13. The flapping one shows that a line which merely opens does not set
    /// the count back.
    /// </summary>
    public static TheoryData<string, string[]> BadServers => new()
    {
        // Each new attempt comes 3 s after the failure of the one before, at most four in a row.
        {
            "dead",
            [
                "0 attempt", "0.25 Reconnecting None 1/3",
                "3.25 attempt", "3.5 Reconnecting None 2/3",
                "6.5 attempt", "6.75 Reconnecting None 3/3",
                "9.75 attempt", "10 Failed MaxRetryExceeded 3/3",
            ]
        },
        {
            "silent",
            [
                "0 attempt", "5 Reconnecting None 1/3",
                "8 attempt", "13 Reconnecting None 2/3",
                "16 attempt", "21 Reconnecting None 3/3",
                "24 attempt", "29 Failed MaxRetryExceeded 3/3",
            ]
        },
        {
            "flapping",
            [
                "0 attempt", "0.25 connected", "0.25 Reconnecting None 1/3",
                "3.25 attempt", "3.5 connected", "3.5 Reconnecting None 2/3",
                "6.5 attempt", "6.75 connected", "6.75 Reconnecting None 3/3",
                "9.75 attempt", "10 connected", "10 Failed MaxRetryExceeded 3/3",
            ]
        },
    };

    [Theory]
    [MemberData(nameof(BadServers))]
    public void Gives_up_after_three_reconnects(string kind, string[] expected)
    {
        _server = socket =>
        {
            if (kind == "flapping")
            {
                socket.Open();
            }
            if (kind != "silent")
            {
                socket.Break();
            }
        };
        // The expected times hold with the game's speed at zero, so the waits must not follow that
        // speed.
        _world.Clock.Speed = 0;
        _manager.TryConnect();
        // A second call while an attempt is under way must not start another: the lists have a
        // single attempt at 0.
        _manager.TryConnect();
        // The slowest case fails at 29 s, so the rest of the 40 s shows that no attempt follows a
        // failure.
        Run(40);
        Assert.Equal(expected, _lines);

        _lines.Clear();
        _server = static socket => socket.Open();
        // Recovery starts the count afresh at 0/3 and tries at once, without the 3 s of rest.
        Assert.True(_manager.TryRecoverFromFailed());
        Run(Step);
        Assert.Equal(["40 Reconnecting None 0/3", "40 attempt", "40.25 connected"], _lines);
    }

    [Fact]
    public void Anything_received_renews_the_reconnects()
    {
        // Each line brings one message before it breaks, and that sets the count back. A round
        // takes about 3.25 s, so 100 s give some thirty attempts, where an unbroken count would
        // stop at four.
        _server = static socket =>
        {
            socket.Open();
            socket.Answer(1000, "{}");
            socket.Break();
        };
        _manager.TryConnect();
        Run(100);
        Assert.Equal(NetState.Reconnecting, _manager.State);
        Assert.True(_sockets.Count > 20);
    }

    [Fact]
    public void A_request_is_reported_late_at_3_s_and_given_up_at_15_s_of_silence()
    {
        Connect();
        _manager.OnBusinessMessageSoftTimeout += (id, type) => Note($"late {id} {type}");
        _manager.OnBusinessMessageTimeout += id => Note($"given up {id}");
        // With a lost handler given, the loss goes there and the reply handler stays silent.
        _manager.SendMsg(static () => new C_To_S_1006(), static _ => { }, lost: () => Note("lost"), waitForType: UiWaitFor.WaitForType.PayRespone);
        Run(14);

        // Pieces of a large reply keep it alive.
        Socket.Trickle(100);
        // Sent at 0.25, the request would be given up at 15.25. The pieces that came at 14.25 put
        // that off to 16.75, and the line itself stays connected.
        Run(3);
        Assert.Equal(["3.25 late 1006 PayRespone", "16.75 given up 1006", "16.75 lost"], _lines);
        Assert.Equal(NetState.Connected, _manager.State);
    }

    [Fact]
    public void A_slow_answer_holds_up_no_other_message()
    {
        List<(int, float)> pending = [];
        Connect();
        // Three questions are open after Ask("b"), yet the count stays at 2, as a and b share the
        // id 1002. The second value is 0.25, when the 1006 request was sent, until nothing is open
        // and it falls to 0.
        _manager.OnBusinessPendingChanged += (count, oldest) => pending.Add((count, oldest));
        _manager.SendMsg(static () => new C_To_S_1006(), _ => Note("bought"));
        Run(1);
        Ask("a");
        Ask("b");
        Socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        Run(1);
        Socket.Answer(1002, new S_To_C_1002 { ret = 2 });
        Socket.Answer(1006, new S_To_C_1006 { ret = 1 });
        Run(Step);
        Assert.Equal(["1.5 a 1", "2.5 b 2", "2.5 bought"], _lines);
        // The second of one message counts before it is sent.
        Assert.Equal([(1, 0.25f), (2, 0.25f), (2, 0.25f), (2, 0.25f), (1, 0.25f), (0, 0)], pending);
    }

    [Fact]
    public void An_answer_ends_its_question_before_those_who_wait_hear_it_and_all_others_after_them()
    {
        _manager.OnBusinessPendingChanged += (count, _) => Note($"open {count}");
        EventManager.addEvent<int, object>(EventName.System_Net_MessageReceived, (id, _) => Note($"received {id}"));
        EventManager.addEvent<S_To_C_1034>(EventName.Msg_PurchaseRefresh, _ => Note("bus"));
        Connect();
        _manager.SendMsg(static () => new C_To_S_1052(), _ => Note("paid"));
        // With a null handler the question still counts as open, but its answer goes to the event
        // bus.
        _manager.SendMsg(static () => new C_To_S_1034(), answered: null);
        // Drops the lines that the two sends wrote about the open count, so that what is left
        // comes from the answers.
        _lines.Clear();
        Socket.Answer(1052, new S_To_C_1052 { ret = 1 });
        Socket.Answer(1034, new S_To_C_1034 { ret = 1 });
        Run(Step);
        Assert.Equal(
            ["open 1", "paid", "received 1052", "open 0", "bus", "received 1034"], _lines.Select(line => line.Split(' ', 2)[1]));
    }

    [Fact]
    public void The_waiting_screen_tells_of_late_answers_first_and_then_of_payments()
    {
        Connect();
        Assert.Equal(UiWaitFor.WaitForType.Loading, _manager.GetCurrentBusinessWaitForType());
        Ask();
        Run(2);
        // The first request is 2 s old here and not yet late, so the payment's type is the one
        // shown.
        _manager.SendMsg(new MessageHead(1052), new C_To_S_1052(), UiWaitFor.WaitForType.PayRespone, null);
        Assert.Equal(UiWaitFor.WaitForType.PayRespone, _manager.GetCurrentBusinessWaitForType());
        // At 3.75 the first request is 3.5 s old and late, while the payment has waited 1.5 s, so
        // the late one's Loading wins.
        Run(1.5);
        Assert.Equal(UiWaitFor.WaitForType.Loading, _manager.GetCurrentBusinessWaitForType());
        // At 5.75 the payment is 3.5 s old and late as well, and its type is shown again.
        Run(2);
        Assert.Equal(UiWaitFor.WaitForType.PayRespone, _manager.GetCurrentBusinessWaitForType());
    }

    [Fact]
    public void A_message_waits_with_its_own_text_until_that_is_taken_back()
    {
        _manager.SetProtocolWaitForType(EventName.Msg_IapReceipt, UiWaitFor.WaitForType.PayRespone);
        // This value is not taken and leaves the one set before in place.
        _manager.SetProtocolWaitForType(EventName.Msg_IapReceipt, (UiWaitFor.WaitForType)9);
        Assert.True(_manager.TryGetProtocolWaitForType(1052, out var type));
        Assert.Equal(UiWaitFor.WaitForType.PayRespone, type);
        _manager.ClearProtocolWaitForType(EventName.Msg_IapReceipt);
        Assert.False(_manager.TryGetProtocolWaitForType(1052, out type));
        // When nothing is set, the out value falls back to Loading.
        Assert.Equal(UiWaitFor.WaitForType.Loading, type);

        Connect();
        // The type set for the message is gone by now, so the one passed with the request decides.
        _manager.SendMsg(static () => new C_To_S_1052(), static _ => { }, waitForType: UiWaitFor.WaitForType.Reconnect);
        Assert.Equal(UiWaitFor.WaitForType.Reconnect, _manager.GetCurrentBusinessWaitForType());
    }

    [Fact]
    public void Asks_for_a_sign_of_life_after_3_s_of_silence()
    {
        Connect();
        // This ends at 3.0, after 2.75 s of silence, one frame short of the limit.
        Run(2.75);
        Assert.Empty(Socket.Sent);
        // The sign of life goes out at 3.25 and has waited 2.75 s when this ends, too short for
        // the line to be given up.
        Run(3);
        (var head, var body) = Assert.Single(Socket.Sent);
        Assert.Equal((1000, "{}"), (head.func_id, body));
        Socket.Answer(1000, "{}");
        Run(4);
        Assert.Equal(2, Socket.Sent.Count);
        Assert.Empty(_lines);

        // No answer to the second one.
        Run(3);
        Assert.Equal("Reconnecting None 1/3", Assert.Single(_lines).Split(' ', 2)[1]);
    }

    [Fact]
    public void What_nobody_has_asked_for_goes_to_the_event_bus()
    {
        Connect();
        EventManager.addEvent<S_To_C_1002>(EventName.Msg_GetUserData, record => Note($"bus {record.ret}"));
        EventManager.addEvent<S_To_C_2003>(EventName.Msg_AddictionPush, record => Note("push"));
        EventManager.addEvent<int, object>(EventName.System_Net_MessageReceived, (id, record) => Note($"received {id}"));
        Ask("a");
        Socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        // The first answer used up the question, so this one has no one waiting and goes to the
        // bus.
        Socket.Answer(1002, new S_To_C_1002 { ret = 2 });
        Socket.Answer(2003, "{}");
        // An answer with the id 0 leaves no trace, not even a received event.
        Socket.Answer(0, "{}");
        Run(Step);
        Assert.Equal(["a 1", "received 1002", "bus 2", "received 1002", "push", "received 2003"], _lines.Select(x => x.Split(' ', 2)[1]));
    }

    [Fact]
    public void A_late_answer_to_a_purchase_tells_how_it_ended_and_a_failing_handler_hides_nothing()
    {
        Connect();
        EventManager.addEvent<int>(EventName.Msg_Buy, ret => Note($"bought {ret}"));
        // The handler throws, yet the received event for 2003 must still come.
        EventManager.addEvent<S_To_C_2003>(EventName.Msg_AddictionPush, _ => throw new InvalidOperationException("broken"));
        EventManager.addEvent<int, object>(EventName.System_Net_MessageReceived, (id, record) => Note($"received {id}"));
        _manager.SendMsg(static () => new C_To_S_1006(), _ => Note("in time"), lost: static () => { });
        // After 16 s the purchase has been given up, so its own handler stays silent and Msg_Buy
        // carries the ret of the late answer.
        Run(16);
        Socket.Answer(1006, new S_To_C_1006 { ret = 1 });
        Socket.Answer(2003, "{}");
        Run(Step);
        Assert.Equal(["bought 1", "received 1006", "received 2003"], _lines.Select(line => line.Split(' ', 2)[1]));
    }

    /// <summary>The answer to a question that was given up may still come. The next one is sent when it has, or when it never will.</summary>
    [Theory]
    [InlineData(true, "a 0, late 1002, b 2")]
    [InlineData(false, "a 0, b 2")]
    public void A_late_answer_is_not_taken_for_that_to_the_next_question(bool comes, string heard)
    {
        Connect();
        _manager.OnLateAnswer += id => Note($"late {id}");
        Ask("a");
        Run(15);
        Ask("b");
        Run(1.5);
        // The second 1002 is held back, and a 1000 has gone out after the first. Its answer ends
        // the wait for the old reply, should that not have come.
        Assert.Equal([1002, 1000], Socket.Sent.Select(static message => message.Head.func_id));
        if (comes)
        {
            Socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        }
        Socket.Answer(1000, "{}");
        Run(Step);
        Assert.Equal([1002, 1000, 1002], Socket.Sent.Select(static message => message.Head.func_id));
        Socket.Answer(1002, new S_To_C_1002 { ret = 2 });
        Run(Step);
        Assert.Equal(heard, string.Join(", ", _lines.Select(static line => line.Split(' ', 2)[1])));
    }

    [Fact]
    public void Questions_of_one_message_wait_for_each_other_and_each_gets_one_answer()
    {
        Assert.False(Ask("too early"));
        // The refused request started a reconnect that tries after 3 s and opens a frame later, so
        // the line is up when this ends.
        Run(3.25);
        _lines.Clear();
        // The throwing handler must not keep b from being sent or heard.
        Ask("a", static () => throw new InvalidOperationException("broken"));
        Ask("b", () => Ask("after b"));
        Run(Step);
        Assert.Single(Socket.Sent);
        Socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        // Both answers wait for the same frame. The first ends a and sends b, so the second is
        // b's, whose handler then asks a third time.
        Socket.Answer(1002, new S_To_C_1002 { ret = 2 });
        Run(Step);
        Assert.Equal(3, Socket.Sent.Count);
        // This one is still queued behind "after b" when the line breaks. Both are lost with a ret
        // of 0 and neither is sent again on the new line.
        Ask("waits");
        Socket.Break();
        Run(4);
        Ask("again");
        Socket.Answer(1002, new S_To_C_1002 { ret = 3 });
        Run(Step);
        Assert.Equal(
            ["a 1", "b 2", "Reconnecting None 1/3", "after b 0", "waits 0", "attempt", "connected", "again 3"],
            _lines.Select(line => line.Split(' ', 2)[1]));
    }

    [Fact]
    public void What_is_asked_during_a_login_is_asked_by_whom_it_lets_in()
    {
        Connect();
        _manager.SendMsg(static () => new C_To_S_1001(), static reply => GlobalData.Instance.token = reply.token);
        Ask();
        // The second request is held back until the login is answered.
        Assert.Single(Socket.Sent);
        Socket.Answer(1001, new S_To_C_1001 { token = 9 });
        Run(Step);
        // The token is 9 because the held request gets its head after the login's handler has
        // stored the token.
        Assert.Equal((1002, 9), (Socket.Sent[^1].Head.func_id, Socket.Sent[^1].Head.token));
    }

    [Fact]
    public void An_answer_that_cannot_be_read_is_lost_and_does_not_hold_up_the_next()
    {
        Connect();
        Ask("a");
        Ask("b");
        // The unreadable text ends a with a ret of 0 and lets b go out, without costing the line.
        Socket.Answer(1002, "{ half");
        Run(Step);
        Socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        Run(Step);
        Assert.Equal(["a 0", "b 1"], _lines.Select(line => line.Split(' ', 2)[1]));
        Assert.Equal(NetState.Connected, _manager.State);
    }

    [Fact]
    public void A_new_line_brings_no_replies_of_the_old_one()
    {
        Connect();
        Ask("stale");
        var old = Socket;
        old.Break();
        // This comes from a socket that has already broken and must not reach the question.
        old.Answer(1002, new S_To_C_1002 { ret = 1 });
        Run(4);
        Assert.NotSame(old, Socket);
        // The question ended with its line, so an answer on the new one must not call its handler
        // again.
        Socket.Answer(1002, new S_To_C_1002 { ret = 1 });
        Run(Step);
        Assert.Equal("0.5 stale 0", Assert.Single(_lines, static line => line.Contains("stale")));
    }

    [Fact]
    public void Without_a_line_a_request_is_refused_and_brings_the_line_back()
    {
        Assert.False(Ask());
        Assert.Equal(NetState.Reconnecting, _manager.State);
        // Another refusal reports 1/3 again: it neither uses up a retry nor puts off the attempt
        // due at 3 s.
        Assert.False(Ask());
        Run(3.5);
        Assert.Equal(
            ["0 Reconnecting None 1/3", "0 reply 0", "0 Reconnecting None 1/3", "0 reply 0", "3 attempt", "3.25 connected"], _lines);
        Assert.True(Ask());
    }

    [Theory]
    [InlineData(TerminalFailReason.KickedByOtherLogin)]
    [InlineData(TerminalFailReason.Addiction)]
    public void Thrown_out_by_the_server_it_stays_out_until_a_new_login(TerminalFailReason reason)
    {
        Connect();
        Ask();
        _manager.OnKickedByServer(reason);
        Socket.Break();
        // The broken socket and 10 s of waiting bring no new attempt.
        Run(10);
        Assert.Equal([$"0.25 Failed {reason} 0/3", "0.25 reply 0"], _lines);
        Assert.False(_manager.TryRecoverFromFailed());
        Assert.False(Ask());

        // A logout clears the reason as well, which lets the next TryConnect through.
        _manager.DisconnectForLogout();
        Assert.Equal((NetState.Idle, TerminalFailReason.None), (_manager.State, _manager.FailReason));
        Connect();
        Assert.Equal(NetState.Connected, _manager.State);
    }

    [Fact]
    public void Says_goodbye_at_logout_and_at_the_end_of_the_program()
    {
        Connect();
        _manager.DisconnectForLogout();
        Assert.Equal(CloseCode.Normal, Socket.Goodbye);
        // This makes a new socket, so the goodbye checked below is not the one from the logout.
        Connect();
        _world.NotifyQuitting();
        Assert.Equal(CloseCode.Normal, Socket.Goodbye);
        // A line closed on purpose is not brought back, so nothing is logged.
        Run(10);
        Assert.Empty(_lines);
    }

    [Fact]
    public void Requests_carry_the_account()
    {
        Connect();
        (GlobalData.Instance.myUid, GlobalData.Instance.token) = (7, 9);
        Ask();
        var head = Assert.Single(Socket.Sent).Head;
        // No time passes between the request and this check, so send_time equals the clock
        // exactly.
        Assert.Equal((7, 9, _world.Clock.Utc.ToUnixTimeMilliseconds()), (head.user_id, head.token, head.send_time));
    }
}

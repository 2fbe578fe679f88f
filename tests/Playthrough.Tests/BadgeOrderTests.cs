/*
 * Plays forty events in a shuffled but repeatable order and checks after each one that the badges
 * in sight agree with what there is to do. Each step triggers one event, passes half a second,
 * waits until the connection is up and idle, and then gives the badges time to become right. When
 * they do not, the test fails with the last two events and the wrong badges.
 */
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>Whatever happens in whichever order, all badges in sight show what there is to do.</summary>
public sealed class BadgeOrderTests : IDisposable
{
    private const int Steps = 40;

    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Badges_tell_the_truth_in_every_order_of_events()
    {
        _player.WaitFor("UiHallMain");
        _player.Game.GiveEverything();
        // The fixed seed makes a failing run repeatable. The sign-in event draws from the same
        // generator, so adding a draw anywhere changes all later steps.
        Random order = new(1);
        (string What, Action Do)[] events =
        [
            ("the profile again", _player.Game.ReadProfile),
            ("a lost line", static () => SocketManager.Instance.GoReconnect("test")),
            ("five minutes", () => _player.Game.Sleep(TimeSpan.FromMinutes(5))),
            ("a day", () => _player.Game.Sleep(TimeSpan.FromDays(1))),
            ("the hen's gift", static () => OnlineRewardManager.Instance.ReceiveReward(static _ => { })),
            ("quests of the day", static () => QuestManager.Instance.GetAllReward((int)QuestGroup.Daily)),
            ("quests of the week", static () => QuestManager.Instance.GetAllReward((int)QuestGroup.Weekly)),
            ("lasting quests", static () => QuestManager.Instance.GetAllReward((int)QuestGroup.Lasting)),
            ("quests of the season", static () => QuestManager.Instance.GetAllReward((int)QuestGroup.Season)),
            ("all letters", static () => MailBox.Send(MailAction.ClaimAll, 0)),
            ("the day's sign-in", () =>
            {
                UiManager.Instance.Show(UiConfig.UiAttendance);
                _player.WaitFor("UiAttendance");
                _player.TapAt($"UiAttendance/root/pages/{(order.Next(2) == 0 ? "daily" : "streak")}");
                // The button may be missing, for example when the day's gift was already taken in
                // an earlier step.
                if (_player.Find("UiAttendance:btnRevice") is not null)
                {
                    _player.TapAt("UiAttendance:btnRevice");
                }
            }),
            ("the empty hall", static () => UiManager.Instance.HideAllExcept(UiConfig.UiHallMain, UiConfig.UiWindowBottomBar)),
        ];
        var before = "the beginning";
        for (var step = 0; step < Steps; step++)
        {
            var (what, happen) = events[order.Next(events.Length)];
            happen();
            _player.Pass(0.5);
            _player.WaitUntil(static () => SocketManager.Instance is { State: NetState.Connected, IsWaiting: false }, "the server");
            // Declared outside the try because the lambda stores its latest finding here, and the
            // message needs it after the timeout.
            string[] lies = [];
            try
            {
                _player.WaitUntil(() => (lies = Badges.FindLies(_player.World)).Length == 0, "true badges");
            }
            catch (TimeoutException)
            {
                Assert.Fail($"After {before} and {what} badges are wrong: {string.Join(", ", lies)}");
            }
            before = what;
        }
    }
}

using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>What a battle asks and tells its player, answered by taps. The battle always goes on, at the speed that it had.</summary>
public sealed class BattleQuestionTests : IDisposable
{
    private const string Offer = "UiGameMain/picks";
    private const string Cards = Offer + "/root/content/";

    private readonly TestPlayer _player = new(prepare: static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));
    private readonly List<int> _picks = [];

    public BattleQuestionTests()
    {
        Chance.Seed(1);
        _player.WaitFor("UiHallMain");
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 1 });
        EventManager.addEvent<int, bool>(EventName.Game_Select_Buff, (id, _) => _picks.Add(id));
        GameManager.Instance.RequestStartStage(1, static () => EventManager.sendEvent(EventName.System_In_GameScene, 1, 0), null, isAd: false);
        _player.WaitFor(Offer);
    }

    public void Dispose() => _player.Dispose();

    private static float Speed => World.Current.Clock.Speed;

    private void Pick()
    {
        _player.Tap(Cards + "first");
        _player.WaitUntil(() => !IsOffered || _player.Find(Cards + "first/flash/white") == null, "the pick");
    }

    private bool IsOffered => _player.Find(Offer) != null;

    private void AnswerOffers()
    {
        while (IsOffered)
        {
            _player.Tap(Cards + "first");
            _player.Pass(0.6);
        }
    }

    private void WatchAd()
    {
        _player.WaitFor("HouseAd/root/done");
        _player.Tap("HouseAd/root/close");
    }

    [Fact]
    public void Boosts_are_offered_one_after_another_and_picked_once()
    {
        // Nobody picks by mistake while the title is still being written.
        _player.WaitFor(Cards + "title");
        _player.Tap(Cards + "first");
        _player.Pass(0.2);
        Assert.Empty(_picks);
        Assert.Equal(0, Speed);
        _player.Pass(1);

        _player.Tap(Cards + "second");
        _player.Tap(Cards + "third");
        _player.Pass(1);
        Assert.Single(_picks);
        AnswerOffers();
        Assert.Equal(1, Speed);
    }
}

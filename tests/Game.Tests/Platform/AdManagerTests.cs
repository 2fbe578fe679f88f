/*
 * Tests how AdManager turns a request for a rewarded advertisement into one outcome, and how a
 * reward the server refused is owed to the player. The class is itself the bridge to the
 * advertisements: ShowRewarded keeps the callbacks in _requests, and the tests call them as the
 * service would. Outcomes gather in _ends, while _scene holds the waiting screen and the toasts
 * and moves time on through Pass.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class AdManagerTests : IAdBridge
{
    private const float LoadSeconds = 15;

    private readonly UiScene _scene = new();
    private readonly List<string> _ends = [];
    private readonly List<Request> _requests = [];
    private bool _isReady = true;

    public AdManagerTests()
    {
        ClientEnv.Instance = new EditorClientEnvBridge("{}");
        AdBridge.SetImpl(this);
        Texts.Add<CsvLocalizedScript>("fdde21c9-0f54-4f75-9c43-c634b25d02c9,none,none,none,none");
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        _scene.AddTemplate(UiConfig.UiAdLoading);
        GlobalData.Instance.adLoadTimeoutSeconds = LoadSeconds;
    }

    private bool IsWaiting => _scene.Manager.IsUiValid(UiConfig.UiAdLoading);

    /// <summary>
    /// Rows that are switched off do not count, and before the first toast there is no such screen,
    /// which gives 0.
    /// </summary>
    private int Toasts => _scene.Manager.GetUi(UiConfig.UiToast)?.Object.Find("rows")!.Children.Count(static row => row.ActiveSelf) ?? 0;

    void IAdBridge.Init()
    {
    }

    bool IAdBridge.IsRewardedReady(string placement) => _isReady;

    void IAdBridge.ShowRewarded(
        string placement, Action? onLoaded, Action<string>? onOpened, Action? onCompleted, Action<AdFailureReason>? onFailed) =>
        _requests.Add(new Request(onLoaded!, onCompleted!, onFailed!));

    /// <summary>
    /// Written to the same list as the outcomes, so a test also sees that giving up comes before
    /// the failure.
    /// </summary>
    void IAdBridge.CancelRewarded() => _ends.Add("given up");

    private void Show(string name = "ad") => AdManager.Instance.ShowRewardedAd(name, () => _ends.Add(name + " seen"), () => _ends.Add(name + " failed"));

    [Fact]
    public void A_request_ends_once_and_another_one_meanwhile_is_dropped()
    {
        Show();
        // Dropped without a word: neither of its callbacks may run.
        Show("second");
        Assert.True(IsWaiting);
        var ad = Assert.Single(_requests);
        ad.Loaded();
        Assert.False(IsWaiting);
        // What is shown may take its time.
        _scene.Pass(LoadSeconds * 2);
        ad.Completed();
        ad.Failed(AdFailureReason.Abandoned);
        Assert.Equal(["ad seen"], _ends);
        Assert.Equal(0, Toasts);

        Show("third");
        // A callback of the first request must not end the third, which is the one now running.
        ad.Completed();
        _requests[1].Failed(AdFailureReason.Abandoned);
        Assert.Equal(["ad seen", "third failed"], _ends);
        Assert.Equal((1, false), (Toasts, IsWaiting));
    }

    [Fact]
    public void What_does_not_load_in_time_has_failed_even_in_a_pause()
    {
        GlobalData.Instance.Pause(this);
        Show();
        // This stops at 14.9 s and the next step at 15.1 s, on either side of the limit.
        _scene.Pass(LoadSeconds - 0.1);
        Assert.Empty(_ends);
        _scene.Pass(0.2);
        // Callbacks of a request that was given up change nothing.
        _requests[0].Loaded();
        _requests[0].Completed();
        Assert.Equal(["given up", "ad failed"], _ends);
        Assert.Equal((1, false), (Toasts, IsWaiting));
    }

    [Fact]
    public void Without_an_advertisement_the_player_is_told()
    {
        _isReady = false;
        Show();
        Assert.Equal(["ad failed"], _ends);
        Assert.Equal(1, Toasts);
        Assert.Empty(_requests);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, -1)]
    [InlineData(false, 3600)]
    public void Some_are_rewarded_without_watching(bool testPay, long noAds)
    {
        ClientEnv.Instance = new EditorClientEnvBridge(testPay ? """{"testPay": true}""" : "{}");
        // Both -1 and 3600 in no_ads give the reward at once, without asking the bridge.
        UserManager.SetUserData(new CustomUser { no_ads = noAds });
        Show();
        Assert.Equal(["ad seen"], _ends);
        Assert.Empty(_requests);
        Assert.False(IsWaiting);
    }

    [Fact]
    public void What_was_watched_in_vain_counts_the_next_time_but_not_for_who_comes_after_a_logout()
    {
        AdManager.Instance.Init();
        AdManager.Instance.Owe("ad");
        // The debt belongs to the placement "ad", so another one still has to be watched.
        Show("another");
        _requests[0].Completed();
        // The debt pays for this one, and the bridge still has a single request.
        Show();
        Assert.Equal(["another seen", "ad seen"], _ends);
        Assert.Single(_requests);
        Show();
        // The debt was used up, so this request reached the bridge. It has to end here, or the
        // next Show would be dropped as a second one.
        _requests[1].Completed();

        AdManager.Instance.Owe("ad");
        EventManager.sendEvent(EventName.System_Logout);
        Show();
        // The logout wiped the debt, so the last Show asks the bridge again.
        Assert.Equal(3, _requests.Count);
    }

    /// <summary>The server is in trouble, or the goods have changed since.</summary>
    [Theory]
    [InlineData(Ret.ServerTrouble)]
    [InlineData(0)]
    public void Nobody_watches_two_advertisements_for_one_thing(int refusal)
    {
        TestTables.Load(("CsvShop", "ID,ShopType,CurrType\nint,int,int\n5001,5,4\n"));
        _scene.AddTemplate(UiConfig.UiShopTips);
        var socket = ScriptedSocket.Connect();
        var shop = ShopManager.Instance;
        // With no advertisement ready, ShowRewardedAd can succeed only through a debt, which is
        // what IsFree relies on.
        _isReady = false;
        (string Placement, Action Reward, int Message)[] offers =
        [
            (AdManager.Placement_ShopTreasureEquipment, () => shop.SendOpenTreasure(1001, 1, isAd: true), 1017),
            (AdManager.Placement_ShopDailyRefresh, shop.RefreshDailyStore, 1016),
            (AdManager.Placement_ShopOperaMonthly, () => shop.BuyOperaCommodity(new CommodityInfo(5001, "", ShopCurrency.Advertisement, 0, 0, []), true), 1006),
            (AdManager.Placement_GameEndDoubleReceive, static () => BattleEnd.FetchReward(isDoubled: true), 1020),
        ];
        foreach (var (placement, reward, message) in offers)
        {
            reward();
            socket.Answer(message, $$"""{"ret":{{refusal}},"info":"Not now."}""");
            _scene.Pass(0.01);
            // The placement is part of both sides so that a failure names the offer it happened
            // in.
            Assert.Equal((placement, true), (placement, IsFree(placement)));
            // IsFree has just used up the debt. This time the server grants the reward, so no new
            // debt may arise.
            reward();
            socket.Answer(message, """{"ret":1}""");
            _scene.Pass(0.01);
            Assert.Equal((placement, false), (placement, IsFree(placement)));
        }

        // Asking is not free of effect: a debt that is found is spent.
        static bool IsFree(string placement)
        {
            var isSeen = false;
            AdManager.Instance.ShowRewardedAd(placement, () => isSeen = true);
            return isSeen;
        }
    }

    private sealed record Request(Action Loaded, Action Completed, Action<AdFailureReason> Failed);
}

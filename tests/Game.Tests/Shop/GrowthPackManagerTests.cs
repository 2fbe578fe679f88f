/*
 * Checks the life of growth pack offers in GrowthPackManager. Offers arrive either pushed by an
 * event or as the list in reply 1062, and the two are merged: a reply replaces what is known,
 * except for offers pushed while it was awaited. Time then removes what has run out.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class GrowthPackManagerTests
{
    private const int Minute = 60;

    private readonly UiScene _scene = new();
    private readonly ScriptedSocket _server;
    private readonly GrowthPackManager _offers = GrowthPackManager.Instance;

    public GrowthPackManagerTests()
    {
        _server = ScriptedSocket.Connect();
        _offers.Init();
        GlobalData.Instance.myUid = 1;
        UserManager.SetUserData(new CustomUser { user_id = 1 });
    }

    /// <summary>
    /// Gives an end as a Unix time in whole seconds, which is what remain_time carries here, not a
    /// duration.
    /// </summary>
    private long In(double seconds) => _scene.World.Clock.Utc.ToUnixTimeSeconds() + (long)seconds;

    private void Push(params (int Id, long End)[] offers) => EventManager.sendEvent(
        EventName.Msg_GrowthPackPush,
        new S_To_C_2005 { growth_pop = [.. offers.Select(static offer => new MsgGrowthPack { pack_id = offer.Id, remain_time = offer.End })] });

    /// <summary>Returns what is on offer then.</summary>
    private string Answer(params List<MsgGrowthPack> offers)
    {
        _server.Answer(1062, new S_To_C_1062 { ret = 1, growth_packs = offers });
        _scene.Run(0.1);
        return string.Join(' ', _offers.Packs.Select(static offer => offer.pack_id));
    }

    [Fact]
    public void An_offer_ends_within_a_second_of_its_time_and_one_pushed_during_a_request_stays()
    {
        Push((1, In(Minute)));
        Push((2, In(10)));
        // The empty reply removes neither pushed offer. The next reply names only 2, and now 1
        // goes although its minute is not over.
        Assert.Equal("1 2", Answer());
        Assert.Equal("2", Answer(new MsgGrowthPack { pack_id = 2, remain_time = In(10) }));
        // Ten seconds for the offer and one more within which its end must be noticed.
        _scene.Run(11);
        Assert.False(_offers.HasAvailablePacks);
    }
}

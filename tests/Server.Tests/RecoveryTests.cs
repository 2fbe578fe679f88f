/*
 * Checks what time alone gives back or brings: stamina, daily tickets and the hourly reminder to
 * rest. Time moves only through the server's manual clock, while waits for pushes are limited to
 * five real seconds, so a missing push fails the test instead of hanging it. Veteran prepares the
 * player and clears old pushes, so NextPush returns news caused by the test itself.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

/// <summary>Stamina and tickets come back by the server's clock.</summary>
public sealed class RecoveryTests : IDisposable
{
    /// <summary>
    /// The time in which one point of stamina comes back.
    /// </summary>
    private static readonly TimeSpan _one = TimeSpan.FromSeconds(360);

    private readonly RunningServer _running = new();

    public void Dispose() => _running.Dispose();

    [Fact]
    public async Task Stamina_comes_back_one_by_one_until_it_is_full_and_the_player_hears_of_it()
    {
        using var player = await Veteran();
        await player.Begin(1);
        var spent = await player.NextPush<S_To_C_2001>();
        // The client gets times in microseconds, hence milliseconds times 1000; one interval is
        // 360,000,000.
        var due = _running.Clock.GetUtcNow().Add(_one).ToUnixTimeMilliseconds() * 1000;
        Assert.Equal((0, 35L, due, 0L), (spent.item_flag, spent.change!.Single().new1, spent.stamina_next_recover_at, spent.sweep_next_recover_at));

        // He asks for nothing and is told all the same.
        _running.Clock.Pass(_one);
        var first = await player.NextPush<S_To_C_2001>().WaitAsync(TimeSpan.FromSeconds(5));
        Assert.Equal((36L, due + 360_000_000), (first.change!.Single().new1, first.stamina_next_recover_at));

        _running.Restart();
        _running.Clock.Pass(2.5 * _one);
        using var later = await SimulatedPlayer.Enter(_running.Server.Address, "veteran");
        var profile = await later.Profile();
        // Since the battle 3.5 intervals have passed, partly while he was away: 35 + 3 = 38. The
        // fourth point is due three intervals after the first, so the half interval is not lost.
        Assert.Equal((38, due + (3 * 360_000_000L)), (profile.Count(ItemIds.Stamina), profile.stamina_next_recover_at));
        _running.Clock.Pass(100 * _one);
        profile = await later.Profile();
        // At the full 40 nothing more is due, which is told as 0.
        Assert.Equal((40, 0), (profile.Count(ItemIds.Stamina), profile.stamina_next_recover_at));
    }

    [Fact]
    public async Task Clock_that_was_set_back_keeps_nobody_waiting()
    {
        using var player = await Veteran();
        await player.Begin(1);
        _running.Clock.Pass(TimeSpan.FromDays(-400));
        Assert.Equal(35, (await player.Profile()).Count(ItemIds.Stamina));
        // One interval from the new time is enough; the old due moment would be more than 400 days
        // away.
        _running.Clock.Pass(_one);
        Assert.Equal(36, (await player.Profile()).Count(ItemIds.Stamina));
    }

    [Fact]
    public async Task Tickets_are_there_again_each_day_and_an_advertisement_pays_in_place_of_the_last()
    {
        using var player = await Veteran();
        // Each pair is the result and the tickets left. The third entry leaves the last ticket
        // untouched because the advertisement pays; the fourth takes that ticket in spite of its
        // advertisement, and the fifth is refused.
        Assert.Equal("12 11 11 10 00", $"{await Enter()} {await Enter()} {await Enter(isAd: true)} {await Enter(isAd: true)} {await Enter(isAd: true)}");
        _running.Clock.Pass(TimeSpan.FromHours(11));
        Assert.Equal("00", await Enter());
        _running.Clock.Pass(TimeSpan.FromHours(1));
        // The day changes between the 11th and the 12th hour. With fresh tickets the advertisement
        // does not pay, so 2 are left.
        Assert.Equal("12", await Enter(isAd: true));

        async Task<string> Enter(bool isAd = false)
        {
            var answer = await player.Begin(1001, isAd: isAd);
            await player.Ask(new C_To_S_1031());
            return $"{answer.ret}{(await player.Profile()).Count(ItemIds.GoldTicket)}";
        }
    }

    [Fact]
    public async Task Player_is_told_to_rest_his_eyes_after_each_hour()
    {
        using var player = await Veteran();
        for (var hour = 0; hour < 2; hour++)
        {
            // The push is awaited before the clock moves on, so each hour must bring its own.
            _running.Clock.Pass(TimeSpan.FromHours(1));
            await player.NextPush<S_To_C_2003>().WaitAsync(TimeSpan.FromSeconds(5));
        }
    }

    /// <summary>Somebody who may go everywhere.</summary>
    private async Task<SimulatedPlayer> Veteran()
    {
        var player = await SimulatedPlayer.Enter(_running.Server.Address, "veteran");
        await player.Settle((await player.Begin(4001)).battle_id, 17);
        await player.Fetch();
        await player.Profile();
        player.ForgetPushes();
        return player;
    }
}

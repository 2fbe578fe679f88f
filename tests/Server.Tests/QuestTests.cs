using MessageStruct;

namespace Server.Tests;

public sealed class QuestTests(RunningServer running) : OnePlayerTests(running)
{
    /// <summary>Quests also ask for levels, towers, heroes and worn gear, which come in many ways.</summary>
    [Theory]
    [InlineData("a gift: tower")]
    [InlineData("a gift: hero")]
    [InlineData("a gift: level")]
    [InlineData("a line-up")]
    public async Task Client_hears_that_quests_have_changed_with_what_the_player_has(string change)
    {
        // The news of the first visit follows its reply.
        await _player.Profile();
        _player.ForgetPushes();
        var ret = change == "a line-up"
            ? (await _player.Ask(new C_To_S_1042 { slot_id = 2 })).ret
            : (await _player.Ask(new C_To_S_1036 { cdk = change })).ret;
        Assert.Equal(1, ret);
        await _player.NextPush<S_To_C_2004>().WaitAsync(TimeSpan.FromSeconds(5));
    }
}

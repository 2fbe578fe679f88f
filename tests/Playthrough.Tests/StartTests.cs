using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>From the double click to the hall.</summary>
public sealed class StartTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_new_player_comes_into_the_hall_and_is_known_the_next_time()
    {
        _player.WaitFor("SampleScene/Loading");
        _player.WaitFor("UiHallMain");
        Assert.Null(_player.Find("SampleScene/Loading"));
        int account = UserManager.GetUserData(0)!.UserId;
        _player.Game.Dispose();

        using TestPlayer again = new(_player.Game.DataFolder);
        again.WaitFor("UiHallMain");
        Assert.Equal(account, UserManager.GetUserData(0)!.UserId);
    }
}

using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>From the double click to the hall.</summary>
public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("start-").FullName;
    private TestPlayer _player;

    public StartTests() => _player = new TestPlayer(_folder);

    public void Dispose()
    {
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_new_player_comes_into_the_hall_and_finds_his_things_there_the_next_time()
    {
        _player.WaitFor("SampleScene/Loading");
        _player.WaitFor("UiHallMain");
        Assert.Null(_player.Find("SampleScene/Loading"));
        bool isSwitched = false;
        LoadoutManager.Instance.SwitchLoadout(2, reply => isSwitched = reply.ret == 1);
        _player.WaitUntil(() => isSwitched, "the other loadout");
        _player.Dispose();

        _player = new TestPlayer(_folder);
        _player.WaitFor("UiHallMain");
        Assert.Equal(2, UserManager.GetUserData(0)!.ActiveLoadoutSlot);
        Assert.DoesNotContain(InventoryManager.Instance.GetUseTowers(), static tower => tower.Empty);
    }
}

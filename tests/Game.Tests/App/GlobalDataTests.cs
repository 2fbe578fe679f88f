using static Game.GlobalData;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class GlobalDataTests
{
    private int _pauses;

    public GlobalDataTests()
    {
        StaticServices.Reset();
        EventManager.addEvent(EventName.Game_Pause, () => _pauses++);
    }

    private static void AssertSpeed(float expected)
    {
        Assert.Equal(expected, Instance.CurrentSpeed);
        Assert.Equal(expected, World.Current.Clock.Speed);
    }

    [Fact]
    public void The_latest_request_decides_and_gives_way_to_the_one_before()
    {
        Instance.SetFastSpeed();
        Instance.Pause();
        AssertSpeed(0);
        Instance.Resume(-1);
        AssertSpeed(2);
        Instance.Resume(-1);
        AssertSpeed(1);
        Instance.Resume(-1);
        Instance.SetSuperFastSpeed();
        AssertSpeed(3);
        Instance.Resume(-1);
        AssertSpeed(1);
        Assert.Equal(1, _pauses);
    }

    [Fact]
    public void A_pause_below_other_requests_is_taken_back_alone()
    {
        Instance.SetHalfSpeed();
        Instance.Pause();
        Instance.SetFastSpeed();
        Instance.Resume((int)SpeedState.Paused);
        AssertSpeed(2);
        Instance.Resume((int)SpeedState.Slow);
        AssertSpeed(2);
        Instance.Resume((int)SpeedState.Fast);
        AssertSpeed(0.5f);
    }

    [Fact]
    public void Slow_motion_waits_for_the_end_of_a_pause()
    {
        Instance.Pause();
        Instance.SetSlowSpeed();
        AssertSpeed(0);
        Assert.Equal(1, _pauses);
        Instance.Resume(-1);
        AssertSpeed(0);
        Instance.SetSlowSpeed();
        Instance.Resume((int)SpeedState.Paused);
        Instance.Resume(-1);
        AssertSpeed(1);

        Instance.SetSlowSpeed();
        AssertSpeed(0.3f);
        Assert.True(Instance.IsPaused);
        Assert.Equal(2, _pauses);
    }

    [Fact]
    public void Time_stands_still_until_all_who_hold_it_have_let_go_however_often_each_has_asked()
    {
        object question = new(), window = new();
        Instance.SetFastSpeed();
        Instance.Pause(question);
        Instance.Pause(window);
        Instance.Pause(window);
        Instance.SetSlowSpeed();
        Instance.Resume(window);
        Instance.Resume(window);
        AssertSpeed(0);
        Instance.Resume((int)SpeedState.Slow);
        AssertSpeed(0);
        Instance.Resume(question);
        AssertSpeed(2);
    }

    [Theory]
    [InlineData(0, false, false, 0)]
    [InlineData(1, false, true, 1)]
    [InlineData(4000, false, true, 0)]
    [InlineData(4001, true, false, 1)]
    [InlineData(4999, true, false, 999)]
    [InlineData(5000, false, true, 1000)]
    public void Knows_stages_by_their_number(int stage, bool guide, bool normal, int place)
    {
        Assert.Equal(guide, IsGuideStage(stage));
        Assert.Equal(normal, IsNormalStage(stage));
        Assert.Equal(place, GetGuideStageToStage(stage));
    }
}

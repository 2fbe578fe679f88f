/*
 * Checks how GlobalData settles the speed of the game clock among several holders, and how stage
 * numbers are sorted. xUnit builds the class anew for each test, so the constructor resets the
 * shared services and the count of Game_Pause events starts at zero. AssertSpeed compares the
 * speed GlobalData reports with that of the world's clock, so one cannot change without the other.
 */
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

    private static void AssertSpeed(float expected) => Assert.Equal((expected, expected), (Instance.CurrentSpeed, World.Current.Clock.Speed));

    [Fact]
    public void Time_stands_still_until_all_who_hold_it_have_let_go_however_often_each_has_asked()
    {
        object question = new(), window = new(), card = new();
        Instance.SetSuperFastSpeed();
        AssertSpeed(3);
        Instance.Pause(question);
        Instance.Pause(window);
        Instance.Pause(window);
        Instance.SetSlowSpeed(card);
        AssertSpeed(0);
        Assert.Equal(2, _pauses);
        // A speed chosen while time is held does not show yet but is kept: it is the 2 seen once
        // card lets go.
        Instance.SetFastSpeed();
        Instance.Resume(window);
        Instance.Resume(window);
        AssertSpeed(0);
        Instance.Resume(question);
        AssertSpeed(0.3f);
        Assert.True(Instance.IsPaused);
        Instance.Resume(card);
        AssertSpeed(2);
        Instance.SetSlowSpeed(card);
        Assert.Equal(3, _pauses);
    }

    [Fact]
    public void Whoever_leaves_a_battle_forgets_all_that_held_its_time()
    {
        Instance.SetHalfSpeed();
        Instance.Pause(new object());
        // ApplySpeed also drops the hold. The state still reads Paused, but SetNormalSpeed then
        // reaches the clock, which a remaining hold would prevent.
        Instance.ApplySpeed(5);
        AssertSpeed(5);
        Assert.Equal(SpeedState.Paused, Instance.GetSpeedState());
        Instance.SetNormalSpeed();
        AssertSpeed(1);
    }

    /// <summary>
    /// In these rows place is the remainder of the stage over 4000, and only 4001 to 4999 count as
    /// guide stages.
    /// </summary>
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

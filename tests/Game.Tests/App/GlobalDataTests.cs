using static Game.GlobalData;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class GlobalDataTests
{
    public GlobalDataTests() => StaticServices.Reset();

    private static void AssertSpeed(float expected) => Assert.Equal(expected, World.Current.Clock.Speed);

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
        Instance.SetFastSpeed();
        Instance.Resume(window);
        Instance.Resume(window);
        AssertSpeed(0);
        Instance.Resume(question);
        AssertSpeed(0.3f);
        Assert.True(Instance.IsPaused);
        Instance.Resume(card);
        AssertSpeed(2);
    }

    [Fact]
    public void Whoever_leaves_a_battle_forgets_all_that_held_its_time()
    {
        Instance.SetHalfSpeed();
        Instance.Pause(new object());
        Instance.SetNormalSpeed();
        AssertSpeed(1);
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, false, true)]
    [InlineData(4000, false, true)]
    [InlineData(4001, true, false)]
    [InlineData(4999, true, false)]
    [InlineData(5000, false, true)]
    public void Knows_stages_by_their_number(int stage, bool guide, bool normal)
    {
        Assert.Equal(guide, IsGuideStage(stage));
        Assert.Equal(normal, IsNormalStage(stage));
    }
}

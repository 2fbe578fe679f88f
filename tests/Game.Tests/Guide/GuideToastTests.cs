using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class GuideToastTests
{
    private readonly GuideScene _guide = new();
    private readonly List<string> _said = [];

    [Fact]
    public void The_hall_whispers_one_thing_at_a_time_and_nothing_to_those_who_know_their_way()
    {
        GuideToastManager.Instance.Init();
        EventManager.addEvent<ComUiToastPoint, string, float>(EventName.UI_ComUiToast_Show, (point, _, _) => _said.Add($"{point}"));
        GuideScene.Load("");
        EnterHall(stage: 20);
        Assert.Empty(_said);
        EnterHall(stage: 19);
        EnterHall(stage: 19);
        Assert.Equal(["Hero"], _said);
        _guide.Scene.Pass(8 * 3600);
        EnterHall(stage: 4003);
        Assert.Equal(["Hero", "Hero"], _said);
    }

    private void EnterHall(int stage)
    {
        GuideScene.LogIn(stage);
        UserManager.Current!.SetHeroData([new MsgHero { id = 7005, is_new = true }]);
        _guide.Open(UiConfig.UiHallMain);
        _guide.Close(UiConfig.UiHallMain);
    }
}

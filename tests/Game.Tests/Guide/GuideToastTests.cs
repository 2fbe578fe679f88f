/*
 * Checks when GuideToastManager asks for a hint, by listening to its show and hide events.
 * EnterHall plays one visit to the hall with a new hero, and the second test calls the manager
 * directly.
 */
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
        // At the limit of stage 20 nothing is said, while 19 is still below it. The second visit
        // stays silent because the hint has just been given, and eight hours later it may return.
        // Stage 4003 does not count as past the limit.
        EnterHall(stage: 20);
        Assert.Empty(_said);
        EnterHall(stage: 19);
        EnterHall(stage: 19);
        Assert.Equal(["Hero"], _said);
        _guide.Scene.Pass(8 * 3600);
        EnterHall(stage: 4003);
        Assert.Equal(["Hero", "Hero"], _said);
    }

    [Fact]
    public void Others_may_whisper_their_own_words_and_say_who_knows_his_way()
    {
        List<string> said = [];
        EventManager.addEvent<ComUiToastPoint, string, float>(EventName.UI_ComUiToast_Show, (point, text, seconds) => said.Add($"{point} {text} {seconds}"));
        EventManager.addEvent<ComUiToastPoint>(EventName.UI_ComUiToast_Hide, point => said.Add($"no {point}"));
        GuideScene.LogIn(stage: 30);
        GuideToastManager.Instance.ShowLoot("look", 2);
        GuideToastManager.Instance.SetStageLimit(isEnabled: false, 20);
        GuideToastManager.Instance.ShowLoot("look", 2);
        GuideToastManager.Instance.ShowLoot("look", 2);
        GuideToastManager.Instance.ShowStageClearReward("here");
        // The repeated loot text is left out, and the 5 seconds of the last toast are a default.
        Assert.Equal(["no Loot", "no Hero", "no StageClearReward", "Loot look 2", "StageClearReward here 5"], said);
    }

    private void EnterHall(int stage)
    {
        GuideScene.LogIn(stage);
        // The new hero has to be there before the hall opens, as it gives the hint its reason.
        UserManager.Current!.SetHeroData([new MsgHero { id = 7005, is_new = true }]);
        _guide.Open(UiConfig.UiHallMain);
        _guide.Close(UiConfig.UiHallMain);
    }
}

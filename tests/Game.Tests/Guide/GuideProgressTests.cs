/*
 * Checks how guide progress survives between sessions, and which guides count as known from the
 * player's stage alone. Shelf takes the place of the file: it keeps the saved JSON as text and
 * counts the saves. Start reloads the progress for the current player, so LogIn has to come before
 * it. The tests then change GuideTaskManager, let time pass or end the program, and often call
 * Start again to see what came back.
 */
using System.Text.Json;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class GuideProgressTests
{
    private readonly GuideScene _guide = new();
    private readonly Shelf _shelf = new();

    public GuideProgressTests()
    {
        // Each group can become known in its own way: the first two by the stage in their key, the
        // third by its SkipLevel of 1, the fourth by its completion condition, and the fifth
        // through the feature "quest", whose row names group 5.
        GuideScene.Load("""
            1,guide_stage4_old,1,UiMenu,,,,4,,
            2,guide_stage9_later,1,UiMenu,,,,4,,
            3,guide_by_level,3,,,,,4,,1
            4,guide_by_stage,6,x,,,,3,battle_stage_4_clear,
            5,guide_of_quest,4,,,,,4,,
            """, "", "1,quest,3,battle_stage_4_clear,1,5,");
        GuideFeatureProgressRepository.Instance.Init(_shelf);
    }

    private static GuideTaskManager Tasks => GuideTaskManager.Instance;

    private static void Start() => GuideFeatureProgressRepository.Instance.ReloadAfterUserDataReady();

    [Fact]
    public void Changes_that_follow_each_other_are_stored_once_and_known_at_the_next_start()
    {
        GuideScene.LogIn();
        Start();
        foreach (var key in new[] { "one", "two", "three" })
        {
            _guide.Scene.World.MainLoop.Post(() => Tasks.MarkGuideStarted(key));
            _guide.Scene.Run(0.2);
        }
        // Every change starts the wait anew: 0.6 seconds after the first one nothing is stored
        // yet, and the single save falls between 0.2 and 0.4 seconds after the last.
        Assert.Equal(0, _shelf.Saves);
        _guide.Scene.Run(0.2);
        Assert.Equal(1, _shelf.Saves);

        EventManager.sendEvent(EventName.System_Logout);
        Assert.False(Tasks.HasGuideStarted("three"));
        Start();
        Assert.True(Tasks.HasGuideStarted("three"));
    }

    [Theory]
    [InlineData("root/a", true)]
    [InlineData("root/off", false)]
    public void What_the_player_has_not_seen_of_a_guide_is_still_to_come_when_the_program_ends(string target, bool hasSeen)
    {
        GuideScene.Load("1,g,1,UiHallMain,,,,4,,", $"11,1,1,2,UiHallMain,{target},1,0,,4,,0");
        GuideScene.LogIn();
        Start();
        _guide.Open(UiConfig.UiHallMain);
        Assert.True(Tasks.HasGuideStarted("g"));
        // In both cases the guide counts as started until now. Quitting stores it as not begun if
        // its target was switched off, since no step was ever shown to the player.
        _guide.Scene.World.NotifyQuitting();
        Start();
        Assert.Equal(hasSeen, Tasks.HasGuideStarted("g"));
    }

    [Fact]
    public void Nobody_gets_or_spoils_what_belongs_to_another_player()
    {
        // The program ends before anybody was logged in.
        _shelf.Text = """{"UserId": 8, "GuideTasks": [{"GuideKey": "his", "HasStarted": true}]}""";
        // Without a player there is nothing to store, and a save here would overwrite what belongs
        // to player 8.
        _guide.Scene.World.NotifyQuitting();
        Assert.Equal(0, _shelf.Saves);

        GuideScene.LogIn(id: 9);
        Start();
        Assert.False(Tasks.HasGuideStarted("his"));
        // The stored id 8 does not match player 9, so the progress is not only ignored but removed
        // from the storage.
        Assert.Null(_shelf.Text);
        Assert.Contains(_guide.Scene.Lines, static line => line.Contains("cacheUserId=8, currentUserId=9"));
    }

    /// <summary>
    /// At stage 5 stage 4 is cleared, which covers all but the guide for stage 9. At stage 4 it is
    /// not cleared yet, and 4003 does not count as beyond stage 4 despite the larger number.
    /// </summary>
    [Theory]
    [InlineData(5, "guide_stage4_old guide_by_level guide_by_stage guide_of_quest")]
    [InlineData(4, "guide_by_level")]
    [InlineData(4003, "guide_by_level")]
    public void On_a_new_device_nobody_is_taught_what_he_knows(int stage, string known)
    {
        GuideScene.LogIn(stage);
        Start();
        Assert.Equal(known, string.Join(' ', Tasks.ExportProgress().Where(static task => task.HasStarted).Select(static task => task.GuideKey)));
        Assert.Equal(stage == 5, FeatureUnlockManager.Instance.IsFeatureInteractable("quest"));
    }

    [Fact]
    public void A_guide_that_somebody_only_asked_about_is_stored_as_not_begun()
    {
        // Asking creates an entry that has not started, except for an empty key, which leaves
        // none.
        Assert.False(Tasks.HasGuideStarted("asked"));
        Assert.False(Tasks.HasGuideStarted(""));
        Assert.Equal([new GuideTaskProgressData("asked", HasStarted: false)], Tasks.ExportProgress());
        // An import replaces what was there, so "asked" is gone. The two rows for "twice" become
        // one that has started, and the empty key is dropped.
        Tasks.ImportProgress([new("twice", HasStarted: false), new("twice", HasStarted: true), new("", HasStarted: true)]);
        Assert.Equal([new GuideTaskProgressData("twice", HasStarted: true)], Tasks.ExportProgress());
    }

    [Fact]
    public void A_damaged_file_counts_as_none()
    {
        Storage.Files.Write("guide_feature_progress.json", "{\"UserId\": ");
        Assert.False(new LocalGuideFeatureProgressStorage().Load().HasStoredData);
        Assert.Contains(_guide.Scene.Lines, static line => line.Contains("[GuideSave] Load failed"));
    }

    private sealed class Shelf : IGuideFeatureProgressStorage
    {
        public int Saves { get; private set; }

        public string? Text { get; set; }

        public GuideFeatureProgressLoadResult Load() =>
            new(Text != null, Text == null ? null : JsonSerializer.Deserialize<GuideFeatureProgressData>(Text), "shelf");

        public Task SaveAsync(GuideFeatureProgressData data)
        {
            Saves++;
            // Keeping text instead of the object means that later changes to the live progress
            // cannot alter what was saved.
            Text = JsonSerializer.Serialize(data);
            return Task.CompletedTask;
        }

        public void Clear() => Text = null;
    }
}

/*
 * Checks the experience bar and the clock texts of a battle in a UiScene whose clock can be
 * stopped or sped up. The bar must run on while that clock stands still, but the times must follow
 * it. The collection keeps these tests from running beside others of the same name, since they
 * share static services.
 */
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class BattleBarTests
{
    private readonly UiScene _scene = new();

    [Fact]
    public void The_experience_bar_fills_at_one_speed_and_empties_with_each_level()
    {
        var image = UiScene.Place("fill", _scene.Canvas.Object).Add<Image>();
        // Collects the targets in the order in which the bar reaches them.
        List<float> reached = [];
        ProgressComponent bar = new(image, reached.Add);
        // A full bar means a new level, so it is shown as empty.
        bar.SetProgress(1);
        Assert.Equal(0, image.Fill);
        // Also while the player chooses.
        _scene.World.Clock.Speed = 0;
        bar.ToTarget(0.5f);
        _scene.Run(1.6);
        // Half a bar takes between 1.6 and 1.7 seconds, which is a speed of about 0.3 a second.
        Assert.InRange(image.Fill, 0.4f, 0.4999f);
        _scene.Run(0.1);
        Assert.Equal(0.5f, image.Fill);

        // Three levels at once.
        Array.ForEach([1, 1, 1, 0.2f], bar.ToTarget);
        // At 0.3 a second the targets queued above are reached after about 1.7, 5, 8.3 and 9
        // seconds. The checks lie at 1.6, 1.8, 4.9, 5.2 and 8.6, just around those moments. The
        // count starts at one because 0.5 was reached before.
        foreach (var (seconds, count) in new[] { (1.6, 1), (0.2, 2), (3.1, 2), (0.3, 3), (3.4, 4) })
        {
            _scene.Run(seconds);
            Assert.Equal(count, reached.Count);
            Assert.True(image.Fill < 1);
        }
        _scene.Run(0.7);
        Assert.Equal(0.2f, image.Fill, 3);
        Assert.Equal([0.5f, 1, 1, 1, 0.2f], reached);

        bar.Stop();
        // A target set while the bar is stopped is kept until Play. 1.5 means filling up once and
        // going on to one half: 1.3 of a bar from 0.2, about 4.3 seconds.
        bar.ToTarget(1.5f);
        _scene.Run(5);
        Assert.Equal(0.2f, image.Fill, 3);
        bar.Play();
        _scene.Run(5);
        Assert.Equal(0.5f, image.Fill, 3);
        // The next level takes more, so the same experience is a smaller part of it.
        bar.ToTarget(0.3f);
        _scene.Run(0.05);
        // A smaller target is not run to but taken at once, within 0.05 seconds.
        Assert.Equal(0.3f, image.Fill, 3);
    }

    [Fact]
    public void Times_are_those_of_the_battle()
    {
        var bar = _scene.Read("progress", """
            <Object>
              <UiGameMain_Progress time="#time" wave="#text" enemyCount="#text" level="#text" roleHead="#image" deadmask="#asleep"
                countdownText="#asleep/seconds" nextWaveCountdownText="#text" roleHealth="#image"/>
              <Object name="time"><Label/></Object>
              <Object name="text"><Label/></Object>
              <Object name="image"><Image/></Object>
              <Object name="asleep" active="false"><Object name="seconds"><Label/></Object></Object>
            </Object>
            """).Make(_scene.Canvas.Object, active: true);
        var progress = bar.Get<UiGameMain_Progress>()!;
        var time = bar.Find("time")!.Get<Label>()!;
        var asleep = bar.Find("asleep")!;
        progress.StartTimer();
        progress.StartRoleCountDown(15);
        Assert.Equal(("00:00", "15"), (time.Text, asleep.Find("seconds")!.Get<Label>()!.Text));
        _scene.World.Clock.Speed = 2;
        _scene.Run(5.1);
        // 5.1 seconds at double speed are 10.2. The clock rounds down to 10, the countdown has 4.8
        // left and rounds up to 5.
        Assert.Equal(("00:10", "5"), (time.Text, asleep.Find("seconds")!.Get<Label>()!.Text));
        _scene.World.Clock.Speed = 0;
        _scene.Run(5);
        Assert.Equal("00:10", time.Text);
        _scene.World.Clock.Speed = 1;
        _scene.Run(5.1);
        Assert.Equal(("00:15", false), (time.Text, asleep.ActiveSelf));
        // Also after many seconds, none of which ends exactly with a frame.
        for (var frame = 0; frame < 8000; frame++)
        {
            _scene.Pass(0.03);
        }
        // 8000 frames of 0.03 are 240 seconds, on top of about 15.3. A clock that dropped the rest
        // of each second would lag behind 04:15.
        Assert.Equal("04:15", time.Text);
        _scene.World.Clock.Speed = 100;
        _scene.Run(61);
        // About 6100 more seconds go far past the hour, where the text stays at 59:60.
        Assert.Equal("59:60", time.Text);
    }
}

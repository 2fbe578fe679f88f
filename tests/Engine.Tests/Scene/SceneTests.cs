/*
 * Checks when component hooks run, what is still visible of destroyed objects, and that a throwing
 * hook does not stop the others. The tests build objects, drive the world by hand through Frame
 * and read what small recording components have noted. Objects made without naming a world turn up
 * in the World that the constructor made just before. No frame runs by itself, so Update and the
 * other hooks of a frame appear only after a call of Frame.
 */
namespace Engine.Tests;

public sealed class SceneTests
{
    private readonly ManualTime _time = new();
    private readonly World _world;

    public SceneTests() => _world = new World(_time);

    private void Frame(double seconds = 0.1)
    {
        // The clock moves first, so that the frame already sees the new time.
        _time.Advance(seconds);
        _world.Frame(null);
    }

    private sealed class Diary : Component
    {
        [Runtime] public readonly List<string> Lines = [];

        protected override void Created() => Lines.Add("created");
        protected override void Enabled() => Lines.Add("enabled");
        protected override void Started() => Lines.Add("started");
        protected override void Update() => Lines.Add("update");
        protected override void LateUpdate() => Lines.Add("late");
        protected override void Disabled() => Lines.Add("disabled");
        protected override void OnDestroyed() => Lines.Add("destroyed");
    }

    [Fact]
    public void Hooks_run_once_and_in_order()
    {
        // Below an inactive parent not even Created runs, which is why the diary is still empty
        // after Add.
        var parent = new SceneObject("parent", active: false);
        var diary = new SceneObject("child", parent).Add<Diary>();
        Assert.Empty(diary.Lines);

        parent.SetActive(true);
        Frame();
        parent.SetActive(false);
        // A frame while inactive must add no line; a second "update" would break the list below.
        Frame();
        parent.Destroy();
        // The second call must do nothing, or "destroyed" would stand twice.
        parent.Destroy();

        Assert.Equal(["created", "enabled", "started", "update", "late", "disabled", "destroyed"], diary.Lines);
        Assert.False(diary.IsAlive());
        Assert.Empty(_world.Roots);
    }

    /// <summary>Looks at the scene at the moment of its own end.</summary>
    private sealed class Witness : Component
    {
        [Runtime] public string Seen = "";

        protected override void Disabled() => Note();

        protected override void OnDestroyed() => Note();

        private void Note()
        {
            var parent = Object.Parent!;
            // Notes four things: whether the component and its object count as alive, how many
            // children the parent has, and how many witnesses are below it. "False False 1 1"
            // means that both are gone already and only the sibling is counted, though Parent can
            // still be read.
            Seen += $"{this.IsAlive()} {Object.IsAlive()} {parent.Children.Count} {parent.GetAllBelow<Witness>().Count}, ";
            // Destroys again from within the hook. If that ran the hooks anew, Seen would hold
            // more than its two entries.
            Object.Destroy();
        }
    }

    [Fact]
    public void What_is_destroyed_is_gone_from_that_call_on()
    {
        var parent = new SceneObject("parent");
        var first = new SceneObject("row", parent).Add<Witness>();
        var second = new SceneObject("row", parent).Add<Witness>();
        first.Object.Destroy();
        Assert.Equal("False False 1 1, False False 1 1, ", first.Seen);
        // Both objects are named "row", so finding the second shows that the first is no longer
        // looked at.
        Assert.Same(second.Object, parent.Find("row"));
        Assert.Equal([second], _world.FindAll<Witness>());
    }

    /// <summary>Makes an object in its own hook.</summary>
    private sealed class Maker : Component
    {
        [Runtime] public bool InUpdate;
        [Runtime] public Diary? Made;

        protected override void Started() => Make(!InUpdate);

        protected override void Update() => Make(InUpdate);

        private void Make(bool now)
        {
            // Started and Update pass opposite values for one InUpdate, so just one of them makes
            // the diary, and the check for null keeps later frames from making another.
            if (now && Made is null)
            {
                Made = new SceneObject("made").Add<Diary>();
            }
        }
    }

    /// <summary>
    /// A diary made in Started still gets the Update of that frame. One made during Update is
    /// started and gets LateUpdate, but its first Update has to wait for the next frame.
    /// </summary>
    [Theory]
    [InlineData(false, "created enabled started update late")]
    [InlineData(true, "created enabled started late")]
    public void What_is_made_in_a_frame_starts_before_its_first_update(bool inUpdate, string expected)
    {
        var maker = new SceneObject("maker").Add<Maker>();
        maker.InUpdate = inUpdate;
        Frame();
        Assert.Equal(expected, string.Join(' ', maker.Made!.Lines));
    }

    [Fact]
    public void Fault_in_one_hook_leaves_the_others_running()
    {
        new SceneObject("bad").Add<Thrower>();
        var diary = new SceneObject("good").Add<Diary>();
        var lines = new List<string>();
        // Log.Write is shared by the whole process, so the old one is put back in the finally
        // block even when the frame throws.
        var before = Log.Write;
        Log.Write = (_, text, _) => lines.Add(text);
        try
        {
            Frame();
        }
        finally
        {
            Log.Write = before;
        }
        Assert.Contains("update", diary.Lines);
        // One frame with one throwing hook must give exactly one log entry, which carries the
        // exception's message.
        Assert.Contains("broken", Assert.Single(lines));
    }

    private sealed class Thrower : Component
    {
        protected override void Update() => throw new InvalidOperationException("broken");
    }
}

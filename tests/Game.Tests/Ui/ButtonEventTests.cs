/*
 * Tests what ButtonEvent adds to a plain object: clicks with a minimum gap, shrinking under the
 * finger, sounds, and a lock while an answer is awaited. The constructor puts one button on the
 * canvas, Wire attaches a callback that counts in _clicks, and the tests then send pointer events
 * and let time pass. IsLocked reads the lock from the Interactable flag of the Button. Two tests
 * stop the game clock or add a Toggle to show that the rules do not depend on the usual set-up.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ButtonEventTests
{
    private readonly UiScene _scene = new();
    private readonly SceneObject _object;
    private int _clicks;

    public ButtonEventTests()
    {
        _object = new SceneObject("button", _scene.Canvas.Object);
        _object.Add<Box>();
        _scene.Pass(1);
    }

    private bool IsLocked => !_object.Get<Button>()!.Interactable;

    /// <summary>
    /// Returns the ButtonEvent so that a test can add a sound, a message to wait for or further
    /// checks. The counting callback comes first, so a tap that is accepted adds at least one to
    /// _clicks.
    /// </summary>
    private ButtonEvent Wire(bool effect = true)
    {
        var button = ButtonEvent.Get(_object, effect);
        button.OnClick(() => _clicks++);
        return button;
    }

    /// <summary>Tests play many games in one process, and the frames of each are counted from the first.</summary>
    [Fact]
    public void The_escape_key_works_in_every_game()
    {
        for (var game = 1; game <= 2; game++)
        {
            UiScene scene = new();
            SceneObject close = new("close", scene.Canvas.Object);
            close.Add<Box>();
            ButtonEvent.Get(close).OnClick(() => _clicks++);
            close.Add<EscapeKey>();
            scene.Pass(1);
            scene.World.Input.Post(new InputEvent(InputKind.KeyDown, Key: Key.Escape));
            scene.Pass(1);
            // One key press per game adds one click, so the count equals the number of the game. A
            // click time or frame kept from the first game could block the second and leave the
            // count at 1.
            Assert.Equal(game, _clicks);
        }
    }

    [Fact]
    public void Clicks_need_a_tenth_of_a_second_between_them()
    {
        Wire();
        // Asking for the ButtonEvent again must not wire the object twice, or one tap would count
        // as two.
        ButtonEvent.Get(_object);
        _scene.Tap(_object);
        _scene.Pass(0.05);
        _scene.Tap(_object);
        Assert.Equal(1, _clicks);
        // The refused tap does not start the wait anew: the two passes make 0.12 seconds since the
        // first click but only 0.07 since the refused one.
        _scene.Pass(0.07);
        _scene.Tap(_object);
        Assert.Equal(2, _clicks);
    }

    [Fact]
    public void Shrinks_under_the_finger_and_grows_back_after_any_tap()
    {
        Wire();
        _scene.Post(InputKind.PointerDown, new Vector2(360, 720));
        _scene.Run(0.1);
        Assert.Equal(0.95f, _object.Scale.X, 0.001f);
        // The finger is lifted far outside the button, which is no click, but the button must
        // still get its size back.
        _scene.Post(InputKind.PointerUp, new Vector2(10, 10));
        _scene.Run(0.1);
        Assert.Equal(Vector2.One, _object.Scale);

        // In a quick tap the release follows before the shrinking is over, and the button must not
        // stay small.
        _scene.Tap(_object);
        _scene.Run(0.2);
        Assert.Equal(Vector2.One, _object.Scale);
    }

    [Fact]
    public void Sounds_at_every_release()
    {
        // There is no sound, so each one that should be heard is reported.
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Audio);
        const string Missing = "[Asset] PlaySound Error: ";
        // The query is lazy and reads the lines of the scene anew at each assertion, so it also
        // sees the sounds reported later.
        var sounds = _scene.Lines.Where(line => line.StartsWith(Missing)).Select(line => line[Missing.Length..]);
        SettingsManager.LoadSettings();
        new SceneObject("AudioManager").Add<AudioManager>();
        var button = Wire();
        _scene.Post(InputKind.PointerDown, new Vector2(360, 720));
        Assert.Empty(sounds);
        // A release outside the button makes no click but still sounds. The last tap comes after
        // the sound name was cleared and adds no line, which leaves two sounds for three releases.
        _scene.Post(InputKind.PointerUp, new Vector2(10, 10));
        button.SetClickSound(ButtonEvent.SoundName2);
        _scene.Tap(_object);
        button.SetClickSound("");
        _scene.Tap(_object);
        Assert.Equal(["btnClick", "btnClick2"], sounds);
    }

    /// <summary>
    /// The lock ends with the message 1006 but not with 1003. Without a message it still holds
    /// after 2.9 seconds and is gone after 3.1.
    /// </summary>
    [Theory]
    [InlineData(1006, 0.1, false)]
    [InlineData(1003, 0.1, true)]
    [InlineData(0, 2.9, true)]
    [InlineData(0, 3.1, false)]
    public void Waits_for_its_message_or_three_seconds(int message, double seconds, bool staysLocked)
    {
        Wire().SetWaitMessage(EventName.Msg_Buy);
        _scene.Tap(_object);
        Assert.True(IsLocked);
        // With the game clock stopped, the limit of three seconds must still run out, so it counts
        // real time.
        _scene.World.Clock.Speed = 0;
        if (message != 0)
        {
            EventManager.sendEvent(EventName.System_Net_MessageReceived, message, new object());
        }
        _scene.Run(seconds);
        Assert.Equal(staysLocked, IsLocked);
    }

    [Fact]
    public void Every_check_runs_and_one_is_enough_to_lock()
    {
        // The 0 switches the time limit off, which is why the button is still locked ten seconds
        // later and only deactivating the object frees it.
        var button = Wire().SetWaitMessage(EventName.Msg_Buy, 0);
        var sent = false;
        button.OnClick(() => sent);
        // This check gives false but counts that it ran. Two taps with two counts each make 4. If
        // the checks stopped at the first true, the second tap would add only one and the sum
        // would be 3.
        button.OnClick(() => _clicks++ < 0);
        _scene.Tap(_object);
        Assert.False(IsLocked);
        sent = true;
        _scene.Run(0.2);
        _scene.Tap(_object);
        Assert.True(IsLocked);
        Assert.Equal(4, _clicks);
        _scene.Run(10);
        Assert.True(IsLocked);
        _object.SetActive(false);
        Assert.False(IsLocked);
    }

    [Fact]
    public void A_toggle_counts_as_clicked_when_it_goes_on()
    {
        // The toggle must be there before Wire, as ButtonEvent then uses it and adds no Button.
        // Both taps change the state, but only the one that switches it on counts as a click.
        _object.Add<Toggle>();
        List<bool> states = [];
        Wire().OnValueChanged(states.Add);
        _scene.Tap(_object);
        _scene.Run(0.2);
        _scene.Tap(_object);
        Assert.Equal([true, false], states);
        Assert.Equal(1, _clicks);
        Assert.Null(_object.Get<Button>());
    }
}

using System.Numerics;

namespace Game.Tests.Ui;

[Collection(StaticServices.Name)]
public sealed class ButtonEventTests : IDisposable
{
    private readonly UiScene m_scene = new();
    private readonly SceneObject m_object;
    private int m_clicks;

    public ButtonEventTests()
    {
        m_object = new SceneObject("button", m_scene.Canvas.Object);
        m_object.Add<Box>();
        m_scene.Pass(1);
    }

    private bool IsLocked => !m_object.Get<Button>()!.Interactable;

    public void Dispose() => m_scene.Dispose();

    private ButtonEvent Wire(bool effect = true)
    {
        ButtonEvent button = ButtonEvent.Get(m_object, effect);
        button.OnClick(() => m_clicks++);
        return button;
    }

    [Fact]
    public void Clicks_need_a_tenth_of_a_second_between_them()
    {
        Wire();
        ButtonEvent.Get(m_object);
        m_scene.Tap(m_object);
        m_scene.Pass(0.05);
        m_scene.Tap(m_object);
        Assert.Equal(1, m_clicks);
        m_scene.Pass(0.07);
        m_scene.Tap(m_object);
        Assert.Equal(2, m_clicks);
    }

    [Fact]
    public void Shrinks_under_the_finger_and_grows_back_after_any_tap()
    {
        Wire();
        m_scene.Post(InputKind.PointerDown, new Vector2(360, 720));
        m_scene.Run(0.1);
        Assert.Equal(0.95f, m_object.Scale.X, 0.001f);
        m_scene.Post(InputKind.PointerUp, new Vector2(10, 10));
        m_scene.Run(0.1);
        Assert.Equal(Vector2.One, m_object.Scale);

        m_scene.Tap(m_object);
        m_scene.Run(0.2);
        Assert.Equal(Vector2.One, m_object.Scale);
    }

    [Fact]
    public void Sounds_at_every_release()
    {
        // There is no sound, so each one that should be heard is reported.
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Audio);
        const string Missing = "[Asset] PlaySound Error: ";
        IEnumerable<string> sounds = m_scene.Lines.Where(line => line.StartsWith(Missing)).Select(line => line[Missing.Length..]);
        SettingsManager.LoadSettings();
        new SceneObject("AudioManager").Add<AudioManager>();
        ButtonEvent button = Wire();
        m_scene.Post(InputKind.PointerDown, new Vector2(360, 720));
        Assert.Empty(sounds);
        m_scene.Post(InputKind.PointerUp, new Vector2(10, 10));
        button.SetClickSound(ButtonEvent.SoundName2);
        m_scene.Tap(m_object);
        button.SetClickSound("");
        m_scene.Tap(m_object);
        Assert.Equal(["btnClick", "btnClick2"], sounds);
    }

    [Theory]
    [InlineData(1006, 0.1, false)]
    [InlineData(1003, 0.1, true)]
    [InlineData(0, 2.9, true)]
    [InlineData(0, 3.1, false)]
    public void Waits_for_its_message_or_three_seconds(int message, double seconds, bool staysLocked)
    {
        Wire().SetWaitMessage(EventName.Msg_Buy);
        m_scene.Tap(m_object);
        Assert.True(IsLocked);
        m_scene.World.Clock.Speed = 0;
        if (message != 0)
        {
            EventManager.sendEvent(EventName.System_Net_MessageReceived, message, new object());
        }
        m_scene.Run(seconds);
        Assert.Equal(staysLocked, IsLocked);
    }

    [Fact]
    public void Every_check_runs_and_one_is_enough_to_lock()
    {
        ButtonEvent button = Wire().SetWaitMessage(EventName.Msg_Buy, 0);
        bool sent = false;
        button.OnClick(() => sent);
        button.OnClick(() => m_clicks++ < 0);
        m_scene.Tap(m_object);
        Assert.False(IsLocked);
        sent = true;
        m_scene.Run(0.2);
        m_scene.Tap(m_object);
        Assert.True(IsLocked);
        Assert.Equal(4, m_clicks);
        m_scene.Run(10);
        Assert.True(IsLocked);
        m_object.SetActive(false);
        Assert.False(IsLocked);
    }

    [Fact]
    public void A_toggle_counts_as_clicked_when_it_goes_on()
    {
        m_object.Add<Toggle>();
        List<bool> states = [];
        Wire().OnValueChanged(states.Add);
        m_scene.Tap(m_object);
        m_scene.Run(0.2);
        m_scene.Tap(m_object);
        Assert.Equal([true, false], states);
        Assert.Equal(1, m_clicks);
        Assert.Null(m_object.Get<Button>());
    }
}

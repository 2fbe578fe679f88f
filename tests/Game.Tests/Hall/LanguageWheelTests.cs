/*
 * Checks the language screen, whose wheel repeats the supported languages around a middle entry
 * that sets the current one. Open configures the languages, loads the tables, shows the screen and
 * keeps the wheel's object, so it must run before Words, Middle or Drag is used. The tests then
 * turn the wheel by dragging, tapping or scrolling, and let the scene run until it rests. They
 * read the outcome from the labels, LocalizedUtil and the stored preference.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class LanguageWheelTests
{
    /// <summary>
    /// Distance between neighbouring entries in canvas units: dragging up by this much brings the
    /// next language to the middle.
    /// </summary>
    private const float Step = 58;

    private readonly UiScene _scene = new();
    private SceneObject _wheel = null!;

    private void Open(string supported = "\"ZH_CN\", \"ZH_TW\", \"EN_US\", \"FA_IR\"")
    {
        // The raw string has two dollar signs, so single braces stay JSON and only the doubled
        // ones insert a value.
        ClientEnv.Instance = new EditorClientEnvBridge($$"""{"defaultLanguage": "EN_US", "supportedLanguages": [{{supported}}]}""");
        TestTables.Load(("CsvLanguage", "ID,Name\nint,string\n0,简体中文\n1,繁體中文\n2,English\n3,فارسی\n"));
        Texts.AddPictureLabels();
        _scene.AddTemplate(UiConfig.UiLanguages, """
            <Object>
              <UiLanguages content="#wheel" item="#entry" center="#centre" btnClose="#close" mask="#mask"/>
              <Object name="mask"/><Object name="wheel" size="400 400"/><Object name="centre" size="400 50"/>
              <Object name="entry" active="false"><Label/></Object><Object name="close" size="50" stick="top right"/>
            </Object>
            """);
        _scene.Manager.Show<UiLanguages>(UiConfig.UiLanguages);
        _scene.Run(1);
        _wheel = _scene.Manager.GetUi(UiConfig.UiLanguages)!.Object.Find("wheel")!;
    }

    private string Words => string.Join(" ", _wheel.Children.Select(entry => entry.Get<Label>()!.Text));

    /// <summary>
    /// With seven entries this is index 3; with a single one it is index 0.
    /// </summary>
    private Label Middle => _wheel.Children[_wheel.Children.Count / 2].Get<Label>()!;

    /// <summary>Draws a finger over the screen in many small moves; lengths in units of the canvas, y upwards.</summary>
    private void Drag(float across, float up, bool release = true)
    {
        const int moves = 20;
        // The canvas is 720 units wide, so a 360 pixel window gives 0.5 pixels per unit.
        var pixels = _scene.World.Screen.Width / 720f;
        var from = new Vector2(360, 720) * pixels;
        var way = new Vector2(across, up) * pixels;
        _scene.Post(InputKind.PointerDown, from);
        for (var move = 1; move <= moves; move++)
        {
            _scene.Post(InputKind.PointerMove, from + way * move / moves);
        }
        // Without a release the wheel stays where the finger holds it. After one, 0.6 seconds let
        // it settle.
        if (release)
        {
            _scene.Post(InputKind.PointerUp, from + way);
            _scene.Run(0.6);
        }
    }

    [Fact]
    public void The_mouse_wheel_turns_it_too()
    {
        Open();
        // The pointer is placed over the wheel first, because the scroll event uses its Position
        // for the amount and says nothing of where it happens.
        _scene.World.Input.Post(new InputEvent(InputKind.PointerMove, Position: new Vector2(360, 720)));
        _scene.World.Input.Post(new InputEvent(InputKind.Wheel, Position: new Vector2(0, -1)));
        _scene.Run(0.6);
        Assert.Equal("فارسی", Middle.Text);
        _scene.World.Input.Post(new InputEvent(InputKind.Wheel, Position: new Vector2(0, 1)));
        _scene.Run(0.6);
        Assert.Equal("English", Middle.Text);
    }

    /// <summary>
    /// 0.7 of a step goes on to the next language and 0.3 falls back. The last case moves up 40,
    /// about 0.69 of a step, but 300 sideways, and a drag that is mostly sideways must not turn the
    /// wheel.
    /// </summary>
    [Theory]
    [InlineData(0, Step, "فارسی", LanguageType.FA_IR)]
    [InlineData(0, -2 * Step, "简体中文", LanguageType.ZH_CN)]
    [InlineData(20, 0.7f * Step, "فارسی", LanguageType.FA_IR)]
    [InlineData(0, 0.3f * Step, "English", LanguageType.EN_US)]
    [InlineData(300, 40, "English", LanguageType.EN_US)]
    public void The_language_next_to_the_middle_holds_when_the_player_lets_go(float across, float up, string name, LanguageType language)
    {
        Open();
        // Four languages fill seven places by repeating, with English, the default, at index 3.
        Assert.Equal("فارسی 简体中文 繁體中文 English فارسی 简体中文 繁體中文", Words);
        Drag(across, up);
        Assert.Equal((name, Vector2.Zero), (Middle.Text, Middle.Object.Position));
        Assert.Equal(33.6f, Middle.Size, 0.01f);
        // The outermost entry is a third of the middle one's size: 33.6 / 3 = 11.2.
        Assert.Equal(11.2f, _wheel.Children[0].Get<Label>()!.Size, 0.1f);
        Assert.Equal(language, LocalizedUtil.Instance.m_CurrentLanguage);
        Assert.Equal((int)language, Storage.Preferences.GetInt("Localized"));
    }

    /// <summary>
    /// Entry 3 is already in the middle. Entry 4 is one place below it and entry 1 two places
    /// above, so the wheel has to turn either way.
    /// </summary>
    [Theory]
    [InlineData(3, "English", LanguageType.EN_US)]
    [InlineData(4, "فارسی", LanguageType.FA_IR)]
    [InlineData(1, "简体中文", LanguageType.ZH_CN)]
    public void A_tapped_language_comes_to_the_middle_and_holds(int entry, string name, LanguageType language)
    {
        Open();
        _scene.Tap(_wheel.Children[entry]);
        _scene.Run(0.6);
        Assert.Equal((name, Vector2.Zero), (Middle.Text, Middle.Object.Position));
        Assert.Equal(language, LocalizedUtil.Instance.m_CurrentLanguage);
    }

    [Fact]
    public void The_wheel_follows_the_finger_in_a_small_window()
    {
        _scene.World.Screen.Resize(360, 720);
        Open();
        Drag(0, 40, release: false);
        // The finger moves 40 units, only 20 pixels in this window. It is still down, so the entry
        // must be off centre by then.
        Assert.InRange(Middle.Object.Position.Y, 15, 40);
        Assert.Equal("English", Middle.Text);
    }

    [Fact]
    public void Persian_is_read_from_the_right_on_every_wheel()
    {
        Open();
        _scene.World.Layout.Run();
        // The value is thrown away; the property is read for its effect on the label before its
        // direction is checked.
        _ = _wheel.Children[4].Get<Label>()!.LineCount;
        Assert.True(_wheel.Children[4].Get<Label>()!.RightToLeft);
        Assert.False(Middle.RightToLeft);
    }

    [Fact]
    public void A_single_language_stands_still()
    {
        Open("\"EN_US\"");
        Drag(0, 100);
        // One language is not repeated to fill the wheel, and a drag of 100 units leaves it in
        // place.
        Assert.Equal("English", Words);
        Assert.Equal(Vector2.Zero, Middle.Object.Position);
    }
}

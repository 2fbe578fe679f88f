/*
 * Checks typing, selection, clipboard, composing and moving between fields on a small form read
 * from markup. The tests act as the player: Send posts input events and runs one frame, so all
 * events of one call fall into the same frame and must be handled in their order. The constructor
 * builds the form and writes each event of the first field into _heard, which shows the order of
 * calls as well as their content. The second field is a password whose enter key is tied to the
 * button.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class InputFieldTests
{
    /// <summary>
    /// Clicks at (150, 130) and (150, 330) hit the first and the second field, (600, 900) hits
    /// neither. The hidden field is inactive and must be passed over by Tab.
    /// </summary>
    private const string Screen = """
        <Object>
          <Object name="first" rect="100 100 300 60">
            <InputField label="#first/text" placeholder="#first/hint" limit="6"/>
            <Object name="text"><Label align="Start"/></Object>
            <Object name="hint"><Label text="Your name"/></Object>
          </Object>
          <Object name="second" rect="100 300 300 60">
            <InputField label="#second/text" password="true" enter="#enter"/>
            <Object name="text"><Label align="Start"/></Object>
          </Object>
          <Object name="hidden" active="false"><InputField/></Object>
          <Object name="enter" rect="100 500 300 60"><Button/></Object>
        </Object>
        """;

    private sealed class Clipboard : IShell
    {
        public string CopiedText { get; private set; } = "";

        public void CopyText(string text) => CopiedText = text;

        public void OpenPage(Uri address) { }
    }

    private readonly World _world = new(new ManualTime());
    private readonly List<string> _heard = [];
    private readonly InputField _first;
    private readonly InputField _second;

    public InputFieldTests()
    {
        var canvas = new SceneObject("canvas", world: _world).Add<Canvas>();
        var reader = new TemplateReader(new NoAssets(), _world);
        var screen = reader.Read("screen", Screen)!.Make(canvas.Object);
        // A slip in the markup shows here and not as a puzzling failure in one of the tests.
        Assert.Empty(reader.Problems);
        _first = screen.Find("first")!.Get<InputField>()!;
        _second = screen.Find("second")!.Get<InputField>()!;
        _first.Selected += () => _heard.Add("selected");
        _first.ValueChanged += text => _heard.Add("value " + text);
        _first.EditEnded += text => _heard.Add("end " + text);
        _first.Deselected += () => _heard.Add("deselected");
        _world.Frame(null);
    }

    private void Send(params ReadOnlySpan<InputEvent> events)
    {
        foreach (var input in events)
        {
            _world.Input.Post(input);
        }
        _world.Frame(null);
    }

    private static InputEvent Typed(string text) => new(InputKind.Text, Text: text);

    private static InputEvent Pressed(Key key, KeyModifiers modifiers = KeyModifiers.None) => new(InputKind.KeyDown, Key: key, Modifiers: modifiers);

    // The canvas is as large as the screen.
    private static InputEvent Clicked(float x, float y) => new(InputKind.PointerDown, Position: new Vector2(x, 1440 - y));

    [Fact]
    public void The_player_types_a_name()
    {
        // No field is selected yet, so this text must go nowhere and leave no trace in _heard.
        Send(Typed("lost"));
        Send(Clicked(150, 130), Typed("ab"));
        Assert.False(_first.Placeholder!.ActiveSelf);
        Assert.Same(_first, _world.Input.Field);
        // Left puts the caret between a and b, so c makes "acb". Enter ends the editing within the
        // frame, and "late" right after it is dropped.
        Send(Pressed(Key.Left), Typed("c"), Pressed(Key.Enter), Typed("late"));
        Assert.Equal(["selected", "value ab", "value acb", "end acb", "deselected"], _heard);
        Assert.Equal("acb", _first.Label!.Text);
        Assert.Null(_world.Input.Field);
    }

    [Fact]
    public void Only_one_field_takes_the_keys()
    {
        Send(Clicked(150, 130), Typed("a"));
        Send(Clicked(150, 330), Typed("b c"));
        // The password's Text holds what was typed, while its label shows one star for each
        // character, the space included.
        Assert.Equal(("a", "b c", "***"), (_first.Text, _second.Text, _second.Label!.Text));
        Assert.Equal("deselected", _heard[^1]);
        // A click beside all fields ends the typing, so the d is lost.
        Send(Clicked(600, 900), Typed("d"));
        Assert.Equal("b c", _second.Text);
        _first.Select();
        // Switching the selected field off must also take the keys from it.
        _first.Object.SetActive(false);
        Send(Typed("e"));
        Assert.Equal("a", _first.Text);
    }

    [Fact]
    public void Tab_leads_through_a_form_and_enter_sends_it()
    {
        var sent = 0;
        _first.Object.Parent!.Find("enter")!.Get<Button>()!.Clicked += () => sent++;
        _first.Select();
        // A fast player needs less than a frame from one field to the next.
        Send(Typed("a"), Pressed(Key.Tab), Typed("b"), Pressed(Key.Tab), Typed("c"));
        // The second Tab has led from the last field round to the first, where c was typed. Shift
        // and Tab lead back to the second, so d lands there.
        Send(Pressed(Key.Tab, KeyModifiers.Shift));
        Send(Typed("d"));
        Assert.Equal(("ac", "bd", 0), (_first.Text, _second.Text, sent));
        // Enter in the second field clicks the button it is tied to and ends the typing; the Tabs
        // before must not have clicked it.
        Send(Pressed(Key.Enter));
        Assert.Equal((false, 1), (_second.IsTyping, sent));
    }

    /// <summary>
    /// The limit is 6 UTF-16 units. The emoji takes two, so "abcde😀" has 7 and a cut at 6 would
    /// leave half of it; the whole emoji goes and 5 units stay. The third text has exactly 6 and is
    /// kept whole.
    /// </summary>
    [Theory]
    [InlineData("abcdefgh", "abcdef")]
    [InlineData("abcde😀", "abcde")]
    [InlineData("سلاممم", "سلاممم")]
    public void The_limit_leaves_whole_characters(string typed, string kept)
    {
        Send(Clicked(150, 130), Typed(typed));
        Assert.Equal(kept, _first.Text);
        // Text set by the program is cut in the same way as typed text.
        _first.Text = typed;
        Assert.Equal(kept, _first.Text);
    }

    [Fact]
    public void Keys_change_what_is_selected()
    {
        _first.Select();
        // Left goes before the c, Shift and Left select the b, and Backspace removes just that
        // selection.
        Send(Typed("a😀bc"), Pressed(Key.Left), Pressed(Key.Left, KeyModifiers.Shift), Pressed(Key.Backspace));
        Assert.Equal("a😀c", _first.Text);
        // The caret is behind the emoji, and one Backspace must take both of its units.
        Send(Pressed(Key.Backspace));
        Assert.Equal("ac", _first.Text);
        // The first Delete takes the c, the second finds nothing behind the caret and must change
        // nothing.
        Send(Pressed(Key.Delete), Pressed(Key.Delete));
        Assert.Equal("a", _first.Text);
        Send(Pressed(Key.A, KeyModifiers.Control), Typed("new"));
        Assert.Equal("new", _first.Text);
    }

    [Fact]
    public void Texts_go_through_the_clipboard_but_no_passwords()
    {
        var clipboard = new Clipboard();
        // Device.Shell is shared by all, so it is set to null again when the test ends.
        Device.Shell = clipboard;
        _first.Select();
        Send(Typed("rose"), Pressed(Key.A, KeyModifiers.Control), Pressed(Key.X, KeyModifiers.Control));
        Assert.Equal(("", "rose"), (_first.Text, clipboard.CopiedText));
        clipboard.CopyText("GIFT\r\n12");
        Send(Pressed(Key.V, KeyModifiers.Control));
        // The line break is dropped from the pasted text. What is left has 6 characters, just
        // within the limit, and is heard as a change like typed text.
        Assert.Equal(("GIFT12", "value GIFT12"), (_first.Text, _heard[^1]));

        _second.Select();
        Send(Typed("secret"), Pressed(Key.A, KeyModifiers.Control), Pressed(Key.C, KeyModifiers.Control));
        // Copying from the password must leave the clipboard as it was, so the earlier text is
        // still there.
        Assert.Equal("GIFT\r\n12", clipboard.CopiedText);
        Device.Shell = null;
    }

    [Fact]
    public void Composed_text_is_shown_and_counts_only_when_it_is_finished()
    {
        // Sets the text without ValueChanged, which is why _heard has no entry for it at the end.
        _first.SetSilently("好");
        _first.Select();
        _first.Caret = 1;
        // While something is being composed, Backspace belongs to the composing and must not
        // delete the finished character before it. Label shows the half-made text, Text does not.
        Send(new InputEvent(InputKind.Composing, Text: "ni", Caret: 2), Pressed(Key.Backspace));
        Assert.Equal(("好", "好ni"), (_first.Text, _first.Label!.Text));
        // An event without text ends the composing; what was chosen then arrives as ordinary typed
        // text and is heard as one change.
        Send(new InputEvent(InputKind.Composing), Typed("你"));
        Assert.Equal(("好你", "好你"), (_first.Text, _first.Label.Text));
        Assert.Equal(["selected", "value 好你"], _heard);
    }

    [Fact]
    public void What_is_half_composed_is_dropped_with_its_field_and_never_read_in_a_password()
    {
        _first.Select();
        Send(new InputEvent(InputKind.Composing, Text: "ni", Caret: 2));
        // The click drops the "ni" of the first field. In the password the second "ni" is not
        // shown either: the single star stands for the x.
        Send(Clicked(150, 330), new InputEvent(InputKind.Composing, Text: "ni", Caret: 2), Typed("x"));
        Assert.Equal(("", "x"), (_first.Text, _second.Text));
        Assert.Equal(("", "*"), (_first.Label!.Text, _second.Label!.Text));
    }

    [Fact]
    public void Letters_before_a_click_stay_in_the_field_before_it()
    {
        _first.Select();
        // All three events share a frame, so the field may change only when the click's turn
        // comes, not before the a is typed.
        Send(Typed("a"), Clicked(150, 330), Typed("b"));
        Assert.Equal(("a", "b"), (_first.Text, _second.Text));
    }

    [Fact]
    public void A_listener_may_rewrite_the_text_and_keep_the_caret()
    {
        _first.ValueChanged += text =>
        {
            // The caret is read before the text is replaced and put back after it. That fits
            // because "bad" and "***" are equally long: typed before the x, the word leaves the
            // caret at 3.
            var caret = _first.Caret;
            _first.Text = text.Replace("bad", "***");
            _first.Caret = caret;
        };
        _first.Select();
        Send(Typed("x"), Pressed(Key.Left), Typed("bad"));
        Assert.Equal(("***x", 3), (_first.Text, _first.Caret));
    }

    [Fact]
    public void The_caret_goes_to_where_the_player_touches()
    {
        _first.SetSilently("一二三四");
        // The touch is 2.8 steps of 28 from the field's left edge. The caret must go to the nearer
        // gap, 3, and not to 2, the whole steps passed.
        Send(Clicked(100 + 28 * 2.8f, 130));
        Assert.Equal(3, _first.Caret);
    }
}

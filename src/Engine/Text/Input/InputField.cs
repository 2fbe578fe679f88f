using System.Numerics;

namespace Engine;

/// <summary>
/// A line that the player types into. A label shows the text; the field itself draws the caret and what is selected behind it.
/// </summary>
public sealed class InputField : MeshGraphic, IPressHandler, IDragHandler
{
    // As wide in Persian fonts as in Chinese ones, where dots stand far apart.
    private const char Hidden = '*';
    private const float CaretWidth = 2.5f;
    private const float BlinkSeconds = 0.5f;

    private static readonly Colour SelectionColour = Colour.Parse("#3f9be070");

    [Authored] private Label? _label;
    [Authored] private SceneObject? _placeholder;
    [Authored] private int _limit;
    [Authored] private bool _password;
    [Authored] private Button? _enter;

    private readonly TypedText _typed = new();
    private string _composing = "";
    private int _composingCaret;
    private float _blink;

    public InputField() => Hits = true;

    public event Action? Selected;

    public event Action? Deselected;

    /// <summary>Comes with every change, whoever made it.</summary>
    public event Action<string>? ValueChanged;

    /// <summary>The player pressed Enter or went elsewhere.</summary>
    public event Action<string>? EditEnded;

    /// <summary>Shows the text, or stars for a password.</summary>
    public Label? Label => _label;

    /// <summary>Seen while the field is empty.</summary>
    public SceneObject? Placeholder => _placeholder;

    public string Text
    {
        get => _typed.Text;
        set
        {
            if (_typed.Text != value)
            {
                SetSilently(value);
                ValueChanged?.Invoke(_typed.Text);
            }
        }
    }

    public void SetSilently(string text)
    {
        _typed.Set(text);
        ShowText();
    }

    /// <summary>The most characters; 0 for any number.</summary>
    public int Limit
    {
        get => _limit;
        set => _limit = _typed.Limit = value;
    }

    public bool Password
    {
        get => _password;
        set
        {
            _password = value;
            ShowText();
        }
    }

    /// <summary>The character of <see cref="Text"/> before which the caret stands.</summary>
    public int Caret
    {
        get => _typed.Caret;
        set
        {
            _typed.MoveTo(value);
            ShowCaret();
        }
    }

    /// <summary>True while the field takes what the player types.</summary>
    public bool IsTyping => World.Input.Field == this;

    // ---- focus ----

    public void Select()
    {
        if (IsTyping || !IsRunning)
        {
            return;
        }
        World.Input.Field?.Deselect();
        World.Input.Field = this;
        ShowCaret();
        Selected?.Invoke();
    }

    /// <summary>Ends typing and keeps the text.</summary>
    public void Deselect()
    {
        if (!IsTyping)
        {
            return;
        }
        World.Input.Field = null;
        _composing = "";
        _typed.MoveTo(Caret);
        ShowText();
        EditEnded?.Invoke(Text);
        Deselected?.Invoke();
    }

    protected override void Created()
    {
        _typed.Limit = _limit;
        if (_label is not null)
        {
            // What is longer than the field moves under the caret.
            _label.Object.GetOrAdd<Mask>();
            _label.Tags = false;
            _label.Wrap = false;
            _label.MinSize = _label.Size;
            _typed.Set(_label.Text);
        }
        ShowText();
    }

    protected override void Disabled() => Deselect();

    public void OnPointerDown(PointerEvent pointer)
    {
        Select();
        _typed.MoveTo(CharacterAt(pointer));
        ShowCaret();
    }

    public void OnPointerUp(PointerEvent pointer) { }

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer)
    {
        _typed.MoveTo(CharacterAt(pointer), select: true);
        ShowCaret();
    }

    public void OnEndDrag(PointerEvent pointer) { }

    private int CharacterAt(PointerEvent pointer) =>
        _label is null || _composing.Length > 0 ? Caret : _label.CaretAt(_label.Object.ToLocal(pointer.Camera.ToWorld(pointer.Position)));

    // ---- keys ----

    /// <summary>Gets what the player types while the field has the focus.</summary>
    internal void Take(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Text:
                _composing = "";
                Insert(input.Text);
                break;
            // Nobody is to read over the player's shoulder what he composes.
            case InputKind.Composing when !_password:
                _composing = input.Text;
                _composingCaret = Math.Min(input.Caret, input.Text.Length);
                ShowText();
                break;
            // The input method has the keys while it composes.
            case InputKind.KeyDown when _composing.Length == 0:
                Press(input.Key, input.Modifiers);
                break;
        }
    }

    protected override void Update()
    {
        if (IsTyping)
        {
            Blink();
        }
    }

    private void Press(Key key, KeyModifiers modifiers)
    {
        // Some keyboards write letters with both keys held.
        var isCommand = (modifiers & (KeyModifiers.Control | KeyModifiers.Alt)) == KeyModifiers.Control;
        var select = (modifiers & KeyModifiers.Shift) != 0;
        var forwards = _label?.RightToLeft == true ? -1 : 1;
        switch (key)
        {
            case Key.Enter or Key.Escape:
                Deselect();
                if (key == Key.Enter)
                {
                    _enter?.Click();
                }
                return;
            case Key.Tab:
                GoToNextField(select ? -1 : 1);
                return;
            case Key.Backspace:
                Edit(-1, static (typed, direction) => typed.Erase(direction));
                return;
            case Key.Delete:
                Edit(1, static (typed, direction) => typed.Erase(direction));
                return;
            case Key.Left:
                _typed.Step(-forwards, select);
                break;
            case Key.Right:
                _typed.Step(forwards, select);
                break;
            case Key.Home:
                _typed.MoveTo(0, select);
                break;
            case Key.End:
                _typed.MoveTo(Text.Length, select);
                break;
            case Key.A when isCommand:
                _typed.SelectAll();
                break;
            // A password is not to be read in another program.
            case Key.C or Key.X when isCommand && !_password && _typed.Selected.Length > 0:
                Device.CopyText(_typed.Selected);
                if (key == Key.X)
                {
                    Insert("");
                }
                return;
            case Key.V when isCommand:
                Insert(OnOneLine(Device.CopiedText));
                return;
            default:
                return;
        }
        ShowCaret();
    }

    /// <summary>Through the fields that stand together, and round again.</summary>
    private void GoToNextField(int direction)
    {
        var form = Object.Parent?.GetAllBelow<InputField>() ?? [];
        form.RemoveAll(static field => !field.IsRunning);
        if (form.Count > 1)
        {
            var next = form[(form.IndexOf(this) + direction + form.Count) % form.Count];
            next.Select();
        }
    }

    private static string OnOneLine(string text) => string.Concat(text.Where(static character => !char.IsControl(character)));

    private void Insert(string text) => Edit(text, static (typed, text) => typed.Insert(text));

    private void Edit<T>(T argument, Action<TypedText, T> change)
    {
        var before = Text;
        change(_typed, argument);
        ShowText();
        if (Text != before)
        {
            ValueChanged?.Invoke(Text);
        }
    }

    // ---- picture ----

    /// <summary>Brings the label and the placeholder up to date at once.</summary>
    public void ShowText()
    {
        _placeholder?.SetActive(Text.Length == 0 && _composing.Length == 0);
        if (_label is not null)
        {
            var shown = _password ? new string(Hidden, Text.Length) : Text;
            _label.Text = KeepLastBlanks(shown.Insert(Caret, _composing));
            _label.Rebuild();
        }
        ShowCaret();
    }

    // Blanks at the end of a line take no room, but the caret has to move on.
    private static string KeepLastBlanks(string text)
    {
        var end = text.AsSpan().TrimEnd(' ').Length;
        return end == text.Length ? text : text[..end] + new string('\u00A0', text.Length - end);
    }

    private void ShowCaret()
    {
        _blink = 0;
        if (_label is not null)
        {
            _label.CaretCharacter = IsTyping ? ShownCaret : 0;
        }
        MarkMesh();
    }

    private int ShownCaret => Caret + (_composing.Length > 0 ? _composingCaret : 0);

    private void Blink()
    {
        var before = _blink;
        _blink = (_blink + Clock.RealStep) % (2 * BlinkSeconds);
        if (before < BlinkSeconds != _blink < BlinkSeconds)
        {
            MarkMesh();
        }
    }

    protected override void Build(Mesh mesh, Rect area)
    {
        if (!IsTyping || _label is null)
        {
            return;
        }
        for (var i = _typed.SelectionStart; i < _typed.SelectionEnd; i++)
        {
            AddBetween(mesh, _label.CaretPlace(i), _label.CaretPlace(i + 1), SelectionColour);
        }
        for (var i = Caret; i < Caret + _composing.Length; i++)
        {
            var place = _label.CaretPlace(i);
            AddBetween(mesh, place with { Height = CaretWidth }, _label.CaretPlace(i + 1), _label.Colour);
        }
        if (_blink < BlinkSeconds)
        {
            var caret = _label.CaretPlace(ShownCaret);
            AddBetween(mesh, caret with { X = caret.X - CaretWidth / 2 }, caret with { X = caret.X + CaretWidth / 2 }, _label.Colour);
        }
    }

    private void AddBetween(Mesh mesh, Rect from, Rect to, Colour colour)
    {
        var lowest = new Vector2(Math.Min(from.X, to.X), from.Y);
        var highest = new Vector2(Math.Max(from.X, to.X), from.Y + from.Height);
        var shift = Object.ToLocal(_label!.Object.WorldPosition);
        mesh.AddRect(null, Rect.FromCorners(lowest + shift, highest + shift), default, colour.Packed);
    }

    /// <summary>The caret in pixels of the game's frame. An input method shows its candidates there.</summary>
    public Rect CaretOnScreen()
    {
        if (_label is null || Object.GetAbove<Canvas>() is not { } canvas)
        {
            return default;
        }
        var caret = _label.CaretPlace(ShownCaret) with { Width = CaretWidth };
        return Rect.FromCorners(
            canvas.Camera.ToScreen(_label.Object.ToWorldPoint(caret.Min)), canvas.Camera.ToScreen(_label.Object.ToWorldPoint(caret.Max)));
    }
}

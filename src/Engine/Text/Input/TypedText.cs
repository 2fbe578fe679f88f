using System.Globalization;

namespace Engine;

/// <summary>A text under the player's hands: the caret, the selected part and what keys do to them.</summary>
internal sealed class TypedText
{
    /// <summary>The most characters, or 0 for any number.</summary>
    public int Limit { get; set; }

    public string Text { get; private set; } = "";

    /// <summary>The character before which the caret stands.</summary>
    public int Caret { get; private set; }

    /// <summary>The other end of the selected part; where the caret is when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string Selected => Text[SelectionStart..SelectionEnd];

    /// <summary>Replaces everything. The caret stays where it is as long as there is text.</summary>
    public void Set(string text)
    {
        Text = Limit > 0 && text.Length > Limit ? text[..WholeCharacters(text, Limit)] : text;
        MoveTo(Caret);
    }

    public void MoveTo(int caret, bool select = false)
    {
        Caret = Math.Clamp(caret, 0, Text.Length);
        Anchor = select ? Math.Min(Anchor, Text.Length) : Caret;
    }

    public void SelectAll()
    {
        Anchor = 0;
        Caret = Text.Length;
    }

    /// <summary>Moves over a whole visible character: some take several places in the text.</summary>
    public void Step(int direction, bool select)
    {
        if (!select && SelectionStart < SelectionEnd)
        {
            MoveTo(direction < 0 ? SelectionStart : SelectionEnd);
            return;
        }
        MoveTo(direction < 0 ? Before(Caret) : After(Caret), select);
    }

    /// <summary>Puts text in place of what is selected, as much of it as fits.</summary>
    public void Insert(string text)
    {
        var start = SelectionStart;
        var rest = Text.Remove(start, SelectionEnd - start);
        if (Limit > 0 && rest.Length + text.Length > Limit)
        {
            text = text[..WholeCharacters(text, Math.Max(0, Limit - rest.Length))];
        }
        Text = rest.Insert(start, text);
        MoveTo(start + text.Length);
    }

    /// <summary>Takes away what is selected, or else the character before or after the caret.</summary>
    public void Erase(int direction)
    {
        if (SelectionStart == SelectionEnd)
        {
            Step(direction, select: true);
        }
        Insert("");
    }

    private int After(int at) => at + (at < Text.Length ? StringInfo.GetNextTextElementLength(Text, at) : 0);

    private int Before(int at)
    {
        var start = 0;
        for (var next = 0; next < at; next = After(next))
        {
            start = next;
        }
        return start;
    }

    // The limit must not leave half of a character.
    private static int WholeCharacters(string text, int limit)
    {
        var end = 0;
        while (end < text.Length && end + StringInfo.GetNextTextElementLength(text, end) is var next && next <= limit)
        {
            end = next;
        }
        return end;
    }
}

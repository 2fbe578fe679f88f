/*
 * Checks labels through what they measure, draw and report. A label is made by Make on a canvas
 * with no screen; Draw then collects its vertices, and the tests compare their positions, colours
 * and edges. xUnit builds the class anew for each test, so fonts, events and labels of one test
 * don't reach another. The world's field is filled before the constructor body runs, which needs
 * it for the canvas.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class LabelTests
{
    private readonly World _world = new(new ManualTime());
    private readonly Canvas _canvas;

    public LabelTests() => _canvas = new SceneObject("canvas", world: _world).Add<Canvas>();

    private Label Make(string text, float width = 300, float height = 60)
    {
        var made = new SceneObject("label", _canvas.Object);
        made.Add<Box>().Size = new Vector2(width, height);
        var label = made.Add<Label>();
        label.Text = text;
        return label;
    }

    /// <summary>
    /// Each call fills a list of its own, so a result kept from one drawing isn't overwritten by
    /// the next. Tests that use lambdas or compare two drawings turn the span into an array first.
    /// </summary>
    private static ReadOnlySpan<Vertex> Draw(Label label)
    {
        var list = new DrawList();
        label.Draw(list, 1);
        return list.Vertices;
    }

    [Theory]
    [InlineData("Claim", false)]
    [InlineData("立即领取全部奖励 +25%", false)]
    [InlineData("همه را همین حالا بگیر", true)]
    [InlineData("<size=+8>US$ 4.99</size> ", false)]
    public void A_box_of_the_preferred_size_is_large_enough(string text, bool rightToLeft)
    {
        var label = Make(text, width: 10);
        label.RightToLeft = rightToLeft;
        // The order counts: the preferred height belongs to the width the box has by then. Asked
        // for at the first width of 10, it would be that of a wrapped text.
        label.Box!.Size = new Vector2(label.PreferredWidth, 10);
        label.Box.Size = new Vector2(label.Box.Size.X, label.PreferredHeight);
        Assert.Equal((1, label.Size), (label.LineCount, label.ShownSize));
    }

    [Fact]
    public void A_narrower_box_needs_more_height()
    {
        var label = Make("This tower hurts all enemies on the ground.");
        // At 1000 the sentence takes one line; at six tenths of its preferred width it needs two,
        // hence exactly twice the height.
        Assert.Equal(2 * label.HeightFor(1000), label.HeightFor(label.PreferredWidth * 0.6f), 0.01f);
    }

    [Theory]
    [InlineData(TextAlign.Start, false, -1)]
    [InlineData(TextAlign.Start, true, 1)]
    [InlineData(TextAlign.End, true, -1)]
    [InlineData(TextAlign.Left, true, -1)]
    [InlineData(TextAlign.Right, false, 1)]
    [InlineData(TextAlign.Centre, true, 0)]
    public void Text_begins_where_its_language_does(TextAlign align, bool rightToLeft, int side)
    {
        var label = Make("12");
        label.Align = align;
        label.RightToLeft = rightToLeft;
        var middle = 0f;
        foreach (var vertex in Draw(label))
        {
            // This is the sum of all X, not their mean. The box is centred on 0, so text at its
            // left adds up to a large negative number. Dividing by 100 and rounding makes a sum of
            // up to 50 either way count as centred.
            middle += vertex.Position.X;
        }
        Assert.Equal(side, Math.Sign(MathF.Round(middle / 100)));
    }

    [Fact]
    public void All_outlines_lie_below_all_letters()
    {
        var edges = Draw(Make("گنج")).ToArray().Select(vertex => vertex.Extra.X).ToArray();
        var firstLetter = Array.IndexOf(edges, GlyphCell.Edge);
        // Two thirds of the vertices come before the first one with the letters' edge value, which
        // is two outline vertices for each letter vertex. The checks of both ranges then prove
        // that the two kinds don't alternate.
        Assert.Equal(edges.Length / 3 * 2, firstLetter);
        Assert.All(edges[..firstLetter], edge => Assert.True(edge < GlyphCell.Edge));
        Assert.All(edges[firstLetter..], edge => Assert.Equal(GlyphCell.Edge, edge));
    }

    [Fact]
    public void Single_characters_can_fade_until_the_text_changes()
    {
        var label = Make("<color=#ff0000>a</color>bc");
        // Without outlines each character is one quad of four vertices, so the chunks below match
        // the characters. Tint counts characters without the tags: 0 is the red a, whose colour is
        // multiplied to half alpha, 1 is b, and c stays white.
        label.Outline = false;
        label.Tint(0, Colour.White.WithAlpha(0.5f));
        label.Tint(1, Colour.Clear);
        var colours = Draw(label).ToArray().Chunk(4).Select(quad => quad[0].Colour);
        Assert.Equal([new Colour(1, 0, 0, 0.5f).Packed, 0, Colour.White.Packed], colours);
        label.Text = "xyz";
        Assert.All(Draw(label).ToArray(), vertex => Assert.Equal(Colour.White.Packed, vertex.Colour));
    }

    [Fact]
    public void A_link_is_found_where_it_is_seen()
    {
        var label = Make("Read <link=terms>the terms</link> first", width: 400);
        label.Size = 30;
        label.Object.Position = new Vector2(40, 200);
        var middle = _canvas.Camera.ToScreen(label.Object.WorldPosition);
        Assert.Equal("terms", label.LinkAt(middle, _canvas.Camera));
        // The label's middle falls on the link. A step of 120 to the left lands on the words
        // before it, and a step of 40 in height leaves the line.
        Assert.Null(label.LinkAt(middle - new Vector2(120, 0), _canvas.Camera));
        Assert.Null(label.LinkAt(middle + new Vector2(0, 40), _canvas.Camera));
    }

    private sealed class Reverser(Label label) : ITextPreprocessor
    {
        public ReadOnlySpan<char> PreprocessText(ReadOnlySpan<char> text)
        {
            // The direction is changed while the text is being processed, so the layout has to
            // read RightToLeft after this call, not before.
            label.RightToLeft = true;
            var turned = text.ToArray();
            Array.Reverse(turned);
            return turned;
        }
    }

    [Fact]
    public void The_preprocessor_decides_what_is_shown_and_in_which_direction()
    {
        var label = Make("ab");
        label.Align = TextAlign.Start;
        var changed = new List<Label>();
        _world.TextChanged += changed.Add;
        label.Preprocessor = new Reverser(label);
        label.Text = "abc";
        var wanted = Make("cba");
        wanted.Align = TextAlign.Start;
        wanted.RightToLeft = true;
        Assert.Equal(Draw(wanted).ToArray(), Draw(label).ToArray());
        Assert.Equal("abc", label.Text);
        // Each label is heard once. The first text, "ab", was set before the handler was added,
        // and neither the preprocessor nor a change of alignment or direction counts as a change
        // of text.
        Assert.Equal([label, wanted], changed);
    }

    [Fact]
    public void Changing_digits_allocate_nothing()
    {
        var label = Make("0");
        var list = new DrawList();
        void Count()
        {
            Span<char> digits = stackalloc char[8];
            for (var i = 0; i < 1_000; i++)
            {
                (i * 37).TryFormat(digits, out var length);
                label.Write(digits[..length]);
                list.Clear();
                _world.Layout.Run();
                label.Draw(list, 1);
            }
        }
        // The first run lets buffers grow and code be compiled, so that the second measures only
        // the steady state. The last number is 999 * 37 = 36963, which fits the eight characters
        // of the buffer.
        Count();
        Assert.Equal(0, Allocations.Of(Count));
        Assert.Equal("36963", label.Text);
    }

    [Fact]
    public void In_the_world_forty_units_are_one_cell()
    {
        var standing = new SceneObject("number", world: _world) { Position = new Vector2(3, 2) };
        // WorldLabel brings the Label along, which is why it can be fetched from the same object
        // in the next line.
        standing.Add<WorldLabel>();
        var label = standing.Get<Label>()!;
        label.Text = "-125";
        label.Size = 40;
        label.Outline = false;
        var corners = Draw(label).ToArray();
        // Four characters give sixteen vertices. Their middle lies at the object's X of 3, and
        // their tops less than half a unit above its Y of 2, as a size of 40 spans one unit.
        Assert.Equal(4, corners.Length / 4);
        Assert.Equal(3, (corners.Min(corner => corner.Position.X) + corners.Max(corner => corner.Position.X)) / 2, 0.1f);
        Assert.InRange(corners.Max(corner => corner.Position.Y) - 2, 0.3f, 0.5f);
    }

    [Fact]
    public void Another_language_takes_its_own_shapes()
    {
        var label = Make("骨");
        var simplified = Draw(label).ToArray();
        // The label itself isn't touched between the drawings, so a change of the preferred family
        // alone has to make it lay out its text again.
        _world.Fonts.Preferred = FontFamily.Traditional;
        Assert.NotEqual(simplified, Draw(label).ToArray());
    }
}

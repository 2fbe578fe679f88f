/*
 * Times the interface in three states: a screen at rest, the same screen switched off and on
 * again, and a recycled list in motion. Measure builds the screen, uses it for the first two and
 * destroys it before the list is made, so that neither is in the other's figures. They share one
 * world, one canvas and one texture, and Frame moves the clock on and draws to a CallCounter.
 */
using System.Numerics;
using Engine;
using Game;

namespace Bench;

/// <summary>A full screen of the hall that stands still, one that opens, and a long list that scrolls.</summary>
internal sealed class InterfaceBench
{
    private const int Panels = 30;
    private const int PicturesInPanel = 5;
    private const int TextsInPanel = 2;
    private const int Records = 5000;

    private readonly ManualTime _time = new();
    private readonly World _world;
    private readonly Canvas _canvas;
    private readonly CallCounter _device = new();
    private readonly Texture _page = new("page", Texture.PageSize, Texture.PageSize, new byte[Texture.PageSize * Texture.PageSize * 4]);

    public InterfaceBench()
    {
        _world = new World(_time);
        _canvas = new SceneObject("Canvas").Add<Canvas>();
    }

    public IEnumerable<Measurement> Measure()
    {
        var screen = MakeScreen();
        var (milliseconds, bytes) = Rounds.Measure(_ => Frame());
        yield return new Measurement("still screen, 150 pictures and 60 texts", milliseconds, 0.03, "ms");
        yield return new Measurement("  allocated", bytes, 0, "bytes");
        // The counter holds the calls of the last frame alone, not a sum, so it is read here,
        // before other frames are drawn.
        yield return new Measurement("  draw calls", _device.Calls, 12, "");
        (milliseconds, _) = Rounds.Measure(_ =>
        {
            // Both switches fall between two frames, so the screen is never drawn as absent; what
            // is timed is the work of coming back.
            screen.SetActive(false);
            screen.SetActive(true);
            Frame();
        });
        yield return new Measurement("opening a cached screen", milliseconds, 0.12, "ms");
        screen.Destroy();

        (milliseconds, bytes) = MeasureScrolling();
        yield return new Measurement("scrolling a list of 5,000 rows", milliseconds, 0.06, "ms");
        yield return new Measurement("  allocated", bytes, 0, "bytes");
    }

    // Moves by more than a row in each frame.
    private (double Milliseconds, long Bytes) MeasureScrolling()
    {
        var view = Place("list", _canvas.Object, new Vector2(600, 1000));
        var content = Place("content", view, new Vector2(600, 1000)).Box!;
        // Content hangs from the middle of the upper edge, and its offset grows from 0 as the list
        // scrolls on.
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0.5f, 1);
        var layout = content.Object.Add<GridLayout>();
        layout.Cell = new Vector2(600, 100);
        var row = Place("row", content.Object, layout.Cell);
        row.Add<Image>().Sprite = MakeSprite(bordered: true);
        Place("icon", row, new Vector2(80)).Add<Image>().Sprite = MakeSprite(bordered: false);
        Place("text", row, new Vector2(400, 60)).Add<Label>();
        // The row has to be complete, with its Row component, before it is handed over as the item
        // template below.
        row.Add<Row>();
        var scroll = view.Add<ScrollView>();
        scroll.Content = content;
        var settings = view.Add<GridRecyclableScrollViewConfig>();
        (settings.scrollRect, settings.content, settings.itemTemplate, settings.gridLayout) = (scroll, content, row, layout);
        (settings.columns, settings.enableAutoSnap) = (1, false);
        new GridRecyclableScrollView<Row, int>(settings).SetData([.. Enumerable.Range(0, Records)]);

        var step = 130;
        var result = Rounds.Measure(_ =>
        {
            // The range is 0 to 5000 * 100 - 1000 = 499,000. In steps of 130 the offset gets to
            // 498,940; the next would be 499,070, so the step turns to -130, and at 0 it turns
            // back.
            if (content.Offset.Y + step is < 0 or > Records * 100 - 1000)
            {
                step = -step;
            }
            content.Offset += new Vector2(0, step);
            Frame();
        });
        view.Destroy();
        return result;
    }

    /// <summary>A row of the list, which shows its number.</summary>
    private sealed class Row : Component, IScrollViewItem<int>
    {
        private Label? _label;

        public void ItemDataRefresh(int data)
        {
            // The digits are written on the stack, without a string, since the limit for scrolling
            // is zero bytes. Sixteen places hold any int, which needs at most eleven.
            Span<char> digits = stackalloc char[16];
            data.TryFormat(digits, out var length);
            (_label ??= Object.GetBelow<Label>()!).Write(digits[..length]);
        }
    }

    private void Frame()
    {
        _time.Advance(1 / 60.0);
        _world.Frame(_device);
    }

    private SceneObject MakeScreen()
    {
        var screen = Place("screen", _canvas.Object, Template.DesignSize);
        for (var i = 0; i < Panels; i++)
        {
            var panel = Place("panel", screen, new Vector2(330, 90));
            // Two columns and fifteen rows: panel 5 lies at x = 1 * 340 - 170 = 170 and y = 2 * 94
            // - 660 = -472. The spacing leaves gaps of 10 and 4 between panels of 330 by 90.
            panel.Box!.Offset = new Vector2(i % 2 * 340 - 170, i / 2 * 94 - 660);
            panel.Add<Image>().Sprite = MakeSprite(bordered: true);
            panel.Add<RowLayout>().Align = ChildAlign.MiddleLeft;
            // Starts at 1 because the panel's own image is the first of the five; 30 * 5 makes the
            // 150 pictures in the figure's name.
            for (var picture = 1; picture < PicturesInPanel; picture++)
            {
                Place("picture", panel, new Vector2(40)).Add<Image>().Sprite = MakeSprite(bordered: false);
            }
            for (var text = 0; text < TextsInPanel; text++)
            {
                Place("text", panel, new Vector2(80, 40)).Add<Label>().Text = $"Meadow {i}";
            }
            // Panels 0, 10 and 20 get a mask, three in all.
            if (i % 10 == 0)
            {
                panel.Add<Mask>();
            }
        }
        return screen;
    }

    private Sprite MakeSprite(bool bordered) => new()
    {
        Name = "picture",
        Texture = _page,
        Uv = new Vector4(0, 0, 0.05f, 0.05f),
        Size = new Vector2(100),
        Border = bordered ? new Vector4(20) : Vector4.Zero,
    };

    private static SceneObject Place(string name, SceneObject parent, Vector2 size)
    {
        // Each object made here gets a Box, which the callers that use Box! rely on.
        var made = new SceneObject(name, parent);
        made.Add<Box>().ExtraSize = size;
        return made;
    }
}

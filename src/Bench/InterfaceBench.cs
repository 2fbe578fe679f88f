using System.Diagnostics;
using System.Numerics;
using Engine;
using Game;

namespace Bench;

/// <summary>A full screen of the hall that stands still, one that opens, and a long list that scrolls.</summary>
sealed class InterfaceBench
{
    const int Panels = 30;
    const int PicturesInPanel = 5;
    const int TextsInPanel = 2;
    const int Records = 5000;

    static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(0.5);

    readonly ManualTime _time = new();
    readonly World _world;
    readonly Canvas _canvas;
    readonly CallCounter _device = new();
    readonly Texture _page = new("page", Texture.PageSize, Texture.PageSize, new byte[Texture.PageSize * Texture.PageSize * 4]);

    public InterfaceBench()
    {
        _world = new World(_time);
        _canvas = new SceneObject("Canvas").Add<Canvas>();
    }

    /// <summary>Milliseconds for a frame, the median of many, the bytes allocated in all of them, and the draw calls of one.</summary>
    public (double Milliseconds, long Bytes, int DrawCalls) MeasureStill()
    {
        var screen = MakeScreen();
        var (milliseconds, bytes) = Measure(static () => { });
        screen.Destroy();
        return (milliseconds, bytes, _device.Calls);
    }

    /// <summary>Milliseconds for the frame in which a screen appears that was shown before.</summary>
    public double MeasureOpening()
    {
        var screen = MakeScreen();
        var (milliseconds, _) = Measure(() =>
        {
            screen.SetActive(false);
            screen.SetActive(true);
        });
        screen.Destroy();
        return milliseconds;
    }

    /// <summary>Milliseconds for a frame of a list that scrolls by more than a row in each, and the bytes allocated in all of them.</summary>
    public (double Milliseconds, long Bytes) MeasureScrolling()
    {
        var view = Place("list", _canvas.Object, new Vector2(600, 1000));
        var content = Place("content", view, new Vector2(600, 1000)).Box!;
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0.5f, 1);
        var layout = content.Object.Add<GridLayout>();
        layout.Cell = new Vector2(600, 100);
        var row = Place("row", content.Object, layout.Cell);
        row.Add<Image>().Sprite = MakeSprite(bordered: true);
        Place("icon", row, new Vector2(80)).Add<Image>().Sprite = MakeSprite(bordered: false);
        Place("text", row, new Vector2(400, 60)).Add<Label>();
        row.Add<Row>();
        var scroll = view.Add<ScrollView>();
        scroll.Content = content;
        var settings = view.Add<GridRecyclableScrollViewConfig>();
        (settings.scrollRect, settings.content, settings.itemTemplate, settings.gridLayout) = (scroll, content, row, layout);
        (settings.columns, settings.enableAutoSnap) = (1, false);
        new GridRecyclableScrollView<Row, int>(settings).SetData([.. Enumerable.Range(0, Records)]);

        var step = 130;
        var result = Measure(() =>
        {
            if (content.Offset.Y + step is < 0 or > Records * 100 - 1000)
            {
                step = -step;
            }
            content.Offset += new Vector2(0, step);
        });
        view.Destroy();
        return result;
    }

    /// <summary>A row of the list, which shows its number.</summary>
    sealed class Row : Component, IScrollViewItem<int>
    {
        Label? _label;

        public void ItemDataRefresh(int data)
        {
            Span<char> digits = stackalloc char[16];
            data.TryFormat(digits, out var length);
            (_label ??= Object.GetBelow<Label>()!).Write(digits[..length]);
        }
    }

    (double Milliseconds, long Bytes) Measure(Action change)
    {
        var start = Stopwatch.GetTimestamp();
        // The runtime takes its time to find out which methods deserve its best code.
        while (Stopwatch.GetElapsedTime(start) < WarmUp)
        {
            Frame(change);
        }
        var times = new double[300];
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < times.Length; round++)
        {
            start = Stopwatch.GetTimestamp();
            Frame(change);
            times[round] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(times);
        return (times[times.Length / 2], bytes);
    }

    void Frame(Action change)
    {
        _time.Advance(1 / 60.0);
        change();
        _world.Frame(_device);
    }

    SceneObject MakeScreen()
    {
        var screen = Place("screen", _canvas.Object, Template.DesignSize);
        for (var i = 0; i < Panels; i++)
        {
            var panel = Place("panel", screen, new Vector2(330, 90));
            panel.Box!.Offset = new Vector2(i % 2 * 340 - 170, i / 2 * 94 - 660);
            panel.Add<Image>().Sprite = MakeSprite(bordered: true);
            panel.Add<RowLayout>().Align = ChildAlign.MiddleLeft;
            for (var picture = 1; picture < PicturesInPanel; picture++)
            {
                Place("picture", panel, new Vector2(40)).Add<Image>().Sprite = MakeSprite(bordered: false);
            }
            for (var text = 0; text < TextsInPanel; text++)
            {
                Place("text", panel, new Vector2(80, 40)).Add<Label>().Text = $"Meadow {i}";
            }
            if (i % 10 == 0)
            {
                panel.Add<Mask>();
            }
        }
        return screen;
    }

    Sprite MakeSprite(bool bordered) => new()
    {
        Name = "picture",
        Texture = _page,
        Uv = new Vector4(0, 0, 0.05f, 0.05f),
        Size = new Vector2(100),
        Border = bordered ? new Vector4(20) : Vector4.Zero,
    };

    static SceneObject Place(string name, SceneObject parent, Vector2 size)
    {
        var made = new SceneObject(name, parent);
        made.Add<Box>().ExtraSize = size;
        return made;
    }

    sealed class CallCounter : IGraphicsDevice
    {
        public int Calls { get; private set; }

        public void Draw(DrawList list, Screen screen) => Calls = list.CommandCount;
    }
}

using System.Numerics;

namespace Game.Tests;

/// <summary>The main scene's interface with its screen manager, time that the test moves, and a log that the test reads.</summary>
public sealed class UiScene
{
    /// <summary>A question with the answers yes and no, for <see cref="UiTips"/>.</summary>
    public const string Dialog = """
        <Object>
          <UiTips btnClose="#close" btnConfirm="#yes" btnCancel="#no" content="#text" textConfirm="#yes" textCancel="#no"/>
          <Object name="text"><Label/></Object>
          <Object name="close" rect="600 0 100 100"/>
          <Object name="yes" rect="400 900 200 100"><Label/></Object>
          <Object name="no" rect="100 900 200 100"><Label/></Object>
        </Object>
        """;

    /// <summary>For <see cref="UiToast"/>; the first of its rows is the template of the others.</summary>
    public const string Toast = """
        <Object>
          <UiToast item="#rows/row" itemRoot="#rows"/>
          <CanvasGroup blocksHits="false"/>
          <Object name="rows"><Object name="row" active="false"><Label/></Object></Object>
        </Object>
        """;

    private readonly ManualTime _time = StaticServices.Reset();

    public UiScene()
    {
        Log.Write = (_, text, _) => Lines.Add(text);
        ComponentTypes.Register(typeof(UiBase).Assembly);
        ComponentTypes.Register(typeof(UiScene).Assembly);
        Canvas = new SceneObject("Canvas").Add<Canvas>();
        Place("UiRoot", Canvas.Object);
        Manager = Place("UiManager", Canvas.Object).Add<UiManager>();
        Manager.Init();
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Show, config => Events.Add("show " + config.name));
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, config => Events.Add("hide " + config.name));
    }

    public World World => World.Current;

    public Canvas Canvas { get; }

    public UiManager Manager { get; }

    public List<string> Lines { get; } = [];

    public List<string> Events { get; } = [];

    public static SceneObject Place(string name, SceneObject parent)
    {
        SceneObject made = new(name, parent);
        made.Add<Box>().FillParent();
        return made;
    }

    public Template Read(string name, string text)
    {
        TemplateReader reader = new(AssetPacks.Current, World);
        var template = reader.Read(name, text)!;
        Assert.Empty(reader.Problems);
        return template;
    }

    /// <summary>Says how a screen looks, or leaves it almost empty.</summary>
    public void AddTemplate(UiConfigStruct screen, string text = """<Object><Object name="root" rect="0 0 400 400"/></Object>""") =>
        AssetBundleManager.Instance.GetLocalBundle(screen.bundleName).SetAsset(Read(screen.name, text));

    public void Pass(double seconds)
    {
        _time.Advance(seconds);
        World.Frame(null);
    }

    /// <summary>Frames of a sixtieth of a second, as many as fit.</summary>
    public void Run(double seconds)
    {
        for (var left = (int)Math.Round(seconds * 60); left > 0; left--)
        {
            Pass(1 / 60.0);
        }
    }

    public void Post(InputKind kind, Vector2 pixel)
    {
        World.Input.Post(new InputEvent(kind, 1, pixel));
        Pass(0.001);
    }

    /// <summary>Touches the middle of an interface object, as soon as the player can have seen it.</summary>
    public void Tap(SceneObject target)
    {
        var pixel = Canvas.Camera.ToScreen(target.ToWorldPoint(target.Box!.Rect.Centre));
        while (World.Pointers.HitAt(pixel) != null && World.Pointers.PressableAt(pixel) == null)
        {
            Run(1 / 60.0);
        }
        Post(InputKind.PointerDown, pixel);
        Post(InputKind.PointerUp, pixel);
    }
}

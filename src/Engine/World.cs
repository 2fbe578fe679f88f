namespace Engine;

/// <summary>
/// The running scene with everything that happens in a frame. One frame is always: events, pointers and keys to the interface,
/// updates, routines, tweens and animation, late updates, layout, drawing, end-of-frame routines.
/// </summary>
public sealed class World
{
    private static World? s_current;

    internal readonly List<SceneObject> RootList = [];
    private readonly List<IDrawer> _drawers = [];
    private readonly DrawList _drawList = new();
    private FontSet? _fonts;
    private bool _readsFromRight;

    public World(TimeProvider? time = null, IAudioOutput? audio = null)
    {
        Clock = new Clock(time ?? TimeProvider.System);
        Audio = audio ?? new SilentOutput(Clock.Source);
        Routines = new RoutineRunner(Clock);
        Tweens = new TweenRunner(Clock);
        Animators = new AnimatorList(Clock);
        Pointers = new Pointers(this);
        s_current = this;
    }

    /// <summary>The world that new root objects join. A process has one; a test makes a fresh one.</summary>
    public static World Current => s_current ?? throw new InvalidOperationException("There is no world yet.");

    public Clock Clock { get; }

    public Screen Screen { get; } = new();

    public InputState Input { get; } = new();

    public IAudioOutput Audio { get; set; }

    public FontSet Fonts => _fonts ??= new FontSet(this, FontSet.CacheFolder);

    public MainLoopQueue MainLoop { get; } = new();

    public Pointers Pointers { get; }

    public LayoutQueue Layout { get; } = new();

    public RoutineRunner Routines { get; }

    public TweenRunner Tweens { get; }

    public ColliderGrid Colliders { get; } = new();

    internal AnimatorList Animators { get; }

    internal UpdateList Updates { get; } = new();

    internal GraphicList Graphics { get; } = new();

    /// <summary>Those whose picture was given another look in this frame.</summary>
    internal List<TurningFigure> ChangedFigures { get; } = [];

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>What templates are copied from. It stands among the roots but is no part of the scene.</summary>
    internal SceneObject? Prototypes { get; set; }

    /// <summary>
    /// False while nobody looks, such as in battles that a bot plays: clips then move nothing, but still tell their events in the same
    /// frames.
    /// </summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>True while the player reads from right to left. The interface then begins at the right wherever its boxes swap their sides.</summary>
    public bool ReadsFromRight
    {
        get => _readsFromRight;
        set
        {
            if (_readsFromRight == value)
            {
                return;
            }
            _readsFromRight = value;
            RootList.ForEach(static root => root.MarkPlacement());
            FindAll<MeshGraphic>().ForEach(static graphic => graphic.MarkMesh());
        }
    }

    /// <summary>Set by the program to end after this frame.</summary>
    public bool QuitRequested { get; private set; }

    /// <summary>Called once before the program ends, while everything still stands.</summary>
    public event Action? Quitting;

    /// <summary>Raised whenever a label gets another text.</summary>
    public event Action<Label>? TextChanged;

    internal void NoteTextChanged(Label label) => TextChanged?.Invoke(label);

    /// <summary>The player has put the game away (true) or taken it up again.</summary>
    public event Action<bool>? BackgroundChanged;

    public void Quit() => QuitRequested = true;

    public void NotifyQuitting() => Quitting?.Invoke();

    public void NotifyBackground(bool isInBackground) => BackgroundChanged?.Invoke(isInBackground);

    /// <summary>An object by its names from the root, inactive ones included.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var rootName = slash < 0 ? path : path[..slash];
        foreach (var root in RootList)
        {
            if (root.Name == rootName && (slash < 0 ? root : root.Find(path.AsSpan(slash + 1))) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>All components of a class or interface in the scene, inactive ones included.</summary>
    public List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in RootList)
        {
            if (root != Prototypes)
            {
                root.CollectBelow(found);
            }
        }
        return found;
    }

    public void AddDrawer(IDrawer drawer)
    {
        var at = _drawers.Count;
        while (at > 0 && _drawers[at - 1].DrawOrder > drawer.DrawOrder)
        {
            at--;
        }
        _drawers.Insert(at, drawer);
    }

    public void RemoveDrawer(IDrawer drawer) => _drawers.Remove(drawer);

    /// <summary>One frame without its picture.</summary>
    public void Step()
    {
        // Code that awaits something in a frame resumes in a later one.
        var outside = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(MainLoop);
        try
        {
            Clock.Advance();
            Input.BeginFrame();
            MainLoop.Run();
            Pointers.Run();
            Updates.RunUpdates();
            Routines.Run(endOfFrame: false);
            Tweens.Run();
            Animators.Run();
            Updates.RunLateUpdates();
            ShowChangedFigures();
            Layout.Run();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outside);
        }
    }

    private void ShowChangedFigures()
    {
        // By index: a figure that turns may show others.
        for (var i = 0; i < ChangedFigures.Count; i++)
        {
            ChangedFigures[i].Follow();
        }
        ChangedFigures.Clear();
    }

    /// <summary>One whole frame. Without a device only the picture is missing.</summary>
    public void Frame(IGraphicsDevice? device)
    {
        Step();
        if (device is not null)
        {
            _drawList.Clear();
            foreach (var drawer in _drawers)
            {
                drawer.Draw(_drawList);
            }
            device.Draw(_drawList, Screen);
        }
        Routines.Run(endOfFrame: true);
    }
}

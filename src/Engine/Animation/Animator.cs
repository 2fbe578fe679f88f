namespace Engine;

/// <summary>
/// Plays clips on its object and those below it. It begins with its first state whenever its object becomes active; code plays
/// others by name, or sets switches and numbers that states wait for.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>
    /// A frame in which a loop ended more often tells only of its last pass. A computer sleeps for days, and a time that large would not
    /// even shrink by the length of a short clip.
    /// </summary>
    private const int MostPasses = 100;

    [Authored] private List<AnimatorState> _states = [];
    [Authored] private bool _inMenuTime;

    private readonly Dictionary<string, int> _values = [];
    private readonly Dictionary<string, AnimatedPart?> _parts = [];

    // The parts of each clip that was played here, in the order of its layers.
    private readonly Dictionary<Clip, AnimatedPart?[]> _bindings = [];
    private AnimatorState? _state;
    private Clip? _clip;
    private AnimatedPart?[] _playing = [];
    private string? _wanted;
    private float _time;

    // Events up to here have been told, and until then there is nothing to tell.
    private float _told;
    private float _due;
    private int _startFrame;

    // Shows whether a listener has started something else, or switched the object off.
    private int _starts;

    public IReadOnlyList<AnimatorState> States => _states;

    /// <summary>The state it is in, also when its clip has ended.</summary>
    public AnimatorState? State => _state;

    /// <summary>True after the end of a clip that plays once.</summary>
    public bool HasEnded => _clip is { Loops: false } clip && _time >= clip.Seconds;

    public float Speed { get; set; } = 1;

    /// <summary>Runs also while the game is paused.</summary>
    public bool InMenuTime { get => _inMenuTime; set => _inMenuTime = value; }

    public bool Has(string state) => Find(state) is not null;

    /// <summary>Plays a state from its beginning; on an inactive object once that is shown. False when there is no such state.</summary>
    public bool Play(string state)
    {
        if (Find(state) is not { } found)
        {
            return false;
        }
        if (IsRunning)
        {
            Enter(found);
        }
        else
        {
            _wanted = state;
        }
        return true;
    }

    /// <summary>Back to the first state, with all switches off and numbers 0.</summary>
    public void Reset()
    {
        _values.Clear();
        Enter(_states.Count > 0 ? _states[0] : null);
    }

    public void Set(string name, bool on) => Set(name, on ? 1 : 0);

    /// <summary>
    /// Enters the first state that waits for this. When the present one waited for something that is over, the first state follows.
    /// </summary>
    public void Set(string name, int number)
    {
        if (_values.GetValueOrDefault(name) == number)
        {
            return;
        }
        _values[name] = number;
        foreach (var state in _states)
        {
            if (state.Holds(_values))
            {
                if (state != _state)
                {
                    Enter(state);
                }
                return;
            }
        }
        if (_state is { When.Length: > 0 })
        {
            Enter(_states[0]);
        }
    }

    protected override void Enabled()
    {
        var wanted = _wanted;
        _wanted = null;
        Reset();
        if (wanted is not null)
        {
            Play(wanted);
        }
        // Hundreds of shots fly without a clip.
        if (_states.Exists(static state => state.Clip is not null))
        {
            World.Animators.Add(this);
        }
    }

    protected override void Disabled()
    {
        _starts++;
        World.Animators.Remove(this);
    }

    internal void Advance(Clock clock)
    {
        // The time before its start is not its own.
        if (_clip is not { } clip || HasEnded || clock.Frame == _startFrame)
        {
            return;
        }
        var step = (_inMenuTime ? clock.RealStep : clock.Step) * Speed;
        if (step > 0)
        {
            _time += step;
            Show(clip);
            if (_time >= _due)
            {
                Tell(clip);
            }
        }
    }

    private void Enter(AnimatorState? state)
    {
        if (_clip is { } old)
        {
            for (var i = 0; i < _playing.Length; i++)
            {
                _playing[i]?.Rest(old.Layers[i]);
            }
        }
        _starts++;
        _startFrame = World.Clock.Frame;
        _state = state;
        _clip = state?.Clip;
        _time = 0;
        _told = -1;
        _due = 0;
        if (_clip is { } clip)
        {
            _playing = Bind(clip);
            Show(clip);
        }
    }

    private void Show(Clip clip)
    {
        if (!World.IsWatched)
        {
            return;
        }
        var time = clip.Loops ? _time / clip.Seconds % 1 : Math.Min(1, _time / clip.Seconds);
        var layers = clip.Layers;
        for (var i = 0; i < _playing.Length; i++)
        {
            _playing[i]?.Show(layers[i], time);
        }
    }

    // Every event passed since the last frame, in order, also when a long frame passed the end several times.
    private void Tell(Clip clip)
    {
        var start = _starts;
        while (true)
        {
            foreach (var happening in clip.Events)
            {
                var at = happening.At * clip.Seconds;
                if (at > _told && at <= _time)
                {
                    Tell(happening);
                    if (start != _starts)
                    {
                        return;
                    }
                }
            }
            _told = _time;
            if (!clip.Loops || _time < clip.Seconds)
            {
                break;
            }
            _time = _time > MostPasses * clip.Seconds ? _time % clip.Seconds : _time - clip.Seconds;
            _told = -1;
        }
        _due = NextAfter(_told, clip);
        if (HasEnded && Find(_state!.Next) is { } next)
        {
            Enter(next == _states[0] ? Usual(_state) : next);
        }
    }

    /// <summary>When the next event comes, or else the end.</summary>
    private static float NextAfter(float told, Clip clip)
    {
        foreach (var happening in clip.Events)
        {
            if (happening.At * clip.Seconds is var at && at > told)
            {
                return at;
            }
        }
        return clip.Seconds;
    }

    /// <summary>What it does when nothing special goes on: the first other state that waits for what holds now, or the very first.</summary>
    private AnimatorState Usual(AnimatorState ended)
    {
        foreach (var state in _states)
        {
            if (state != ended && state.Holds(_values))
            {
                return state;
            }
        }
        return _states[0];
    }

    private void Tell(ClipEvent happening)
    {
        for (var i = 0; i < Object.Components.Length; i++)
        {
            if (Object.Components[i] is IClipListener listener)
            {
                listener.OnClipEvent(happening.Name, happening.Number);
            }
        }
    }

    private AnimatedPart?[] Bind(Clip clip)
    {
        if (!_bindings.TryGetValue(clip, out var parts))
        {
            parts = new AnimatedPart?[clip.Layers.Length];
            for (var i = 0; i < parts.Length; i++)
            {
                parts[i] = FindPart(clip.Layers[i].Name);
            }
            _bindings.Add(clip, parts);
        }
        return parts;
    }

    private float UnitInWorld => Figure.UnitInWorld(Get<Figure>()?.Size ?? Figure.DrawnSize);

    private AnimatedPart? FindPart(string name)
    {
        if (!_parts.TryGetValue(name, out var part))
        {
            var target = name == ClipLayer.Whole ? Object : Object.FindBelow(name);
            part = target is null ? null : new AnimatedPart(target, target.Box is null ? UnitInWorld : 1);
            _parts.Add(name, part);
        }
        return part;
    }

    private AnimatorState? Find(string name)
    {
        foreach (var state in _states)
        {
            if (state.Name == name)
            {
                return state;
            }
        }
        return null;
    }
}

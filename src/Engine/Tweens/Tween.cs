namespace Engine;

/// <summary>
/// A change over time that runs by itself. It runs in menu time, so also while the game is paused, unless told otherwise; reads
/// its start value when it starts; and ends silently when what it changes is destroyed. Inside a <see cref="Sequence"/> the
/// sequence moves it.
/// </summary>
public abstract class Tween
{
    private Ease _ease;
    private float _overshoot = EaseCurve.UsualOvershoot;
    private float _delay;
    private int _loops = 1;
    private bool _yoyo;
    private object? _boundTo;
    private Action? _onComplete;

    private double _time;
    private int _pass;
    private bool _started;
    private bool _done;
    private bool _over;

    private protected Tween(Ease ease, object? target)
    {
        _ease = ease;
        Target = target;
    }

    // ---- how it runs; to be set before it starts ----

    public Tween With(Ease ease, float overshoot = EaseCurve.UsualOvershoot)
    {
        _ease = ease;
        _overshoot = overshoot;
        return this;
    }

    public Tween After(float delay)
    {
        _delay = Math.Max(0, delay);
        return this;
    }

    /// <summary>Repeats from the start or, with yoyo, there and back, where each way counts as one. -1 never ends.</summary>
    public Tween Loop(int count = -1, bool yoyo = false)
    {
        _loops = count < 0 ? -1 : Math.Max(1, count);
        _yoyo = yoyo;
        return this;
    }

    /// <summary>Runs in game time: stands still in a pause and follows the game's speed.</summary>
    public Tween InGameTime(bool gameTime = true)
    {
        UsesGameTime = gameTime;
        return this;
    }

    /// <summary>What "all tweens of a target" finds it by. Tweens of a property already know their target.</summary>
    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Ends silently together with this object or component.</summary>
    public Tween BoundTo(object owner)
    {
        _boundTo = owner;
        return this;
    }

    /// <summary>Runs when the end is reached, not when killed before.</summary>
    public Tween OnComplete(Action action)
    {
        _onComplete += action;
        return this;
    }

    // ---- its state ----

    public object? Target { get; private set; }

    /// <summary>False once completed or killed.</summary>
    public bool IsAlive => !_over && !_done;

    public bool IsPlaying => IsAlive && !Paused;

    public bool Paused { get; set; }

    /// <summary>Own speed on top of the clock's.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Ends it where it stands, or at its end value with the completion callbacks.</summary>
    public void Kill(bool complete = false)
    {
        if (complete && IsAlive)
        {
            Seek(_loops < 0 ? _delay + (_pass + 1) * Duration : Length);
            Complete();
            if (IsAlive)
            {
                // Its completion has started it again.
                return;
            }
        }
        End();
    }

    /// <summary>
    /// Runs again from its beginning, also once it is over: what happens often keeps its tween instead of making a new one each time.
    /// </summary>
    public void Restart()
    {
        if (IsStep)
        {
            throw new InvalidOperationException("A step of a sequence starts with the sequence.");
        }
        Rewind();
        Runner.Start(this);
    }

    internal bool UsesGameTime { get; private set; }

    /// <summary>The one that moves it, or has moved it until it was over.</summary>
    internal TweenRunner Runner { get; set; } = null!;

    internal bool IsRunning { get; set; }

    /// <summary>The frame in which it was made or started again: the time before that is not its own.</summary>
    internal int FirstFrame { get; set; }

    /// <summary>True once a sequence moves it.</summary>
    internal bool IsStep { get; set; }

    /// <summary>Seconds of one pass.</summary>
    internal abstract double Duration { get; }

    internal double Length => _loops < 0 ? double.PositiveInfinity : _delay + _loops * Duration;

    internal bool IsOver => _over;

    /// <summary>It ends with its next step.</summary>
    internal bool IsOrphan => IsGone(Target) || IsGone(_boundTo);

    internal void Advance(double seconds)
    {
        Seek(_time + seconds);
        if (_done)
        {
            End();
        }
    }

    /// <summary>Shows the state at a time since the beginning, delay included.</summary>
    internal void Seek(double time)
    {
        time = Math.Min(time, Length);
        if (_over || (_started && time == _time))
        {
            return;
        }
        if (IsOrphan)
        {
            End();
            return;
        }
        _time = time;
        var running = time - _delay;
        if (!_started)
        {
            if (running < 0)
            {
                return;
            }
            _started = true;
            Start();
        }
        var duration = Duration;
        var atEnd = time >= Length || duration <= 0;
        var pass = atEnd ? Math.Max(0, _loops - 1) : (int)Math.Max(0, running / duration);
        while (_pass < pass && !_over)
        {
            Place(OnThisPass(1));
            _pass++;
            GoTo(OnThisPass(0) > 0);
        }
        while (_pass > pass && !_over)
        {
            Place(OnThisPass(0));
            _pass--;
            GoTo(OnThisPass(1) > 0);
        }
        if (_over)
        {
            return;
        }
        Place(OnThisPass(atEnd ? 1 : Math.Clamp(running / duration - pass, 0, 1)));
        if (atEnd)
        {
            Complete();
        }
        else
        {
            _done = false;
        }
    }

    internal virtual void Rewind()
    {
        _time = 0;
        _pass = 0;
        _started = false;
        _done = false;
        _over = false;
    }

    /// <summary>Puts it before its beginning or at its end without running callbacks, so that a sequence can play it again.</summary>
    internal void Jump(bool toEnd)
    {
        var time = toEnd ? Length : -1;
        if (_over || !_started || time == _time)
        {
            return;
        }
        _time = time;
        _done = toEnd;
        _pass = toEnd ? Math.Max(0, _loops - 1) : 0;
        GoTo(OnThisPass(toEnd ? 1 : 0) > 0);
    }

    /// <summary>Reads the start values.</summary>
    private protected abstract void Start();

    /// <summary>Moves to a part of the way, 0 to 1, before easing.</summary>
    private protected abstract void Place(double part);

    /// <summary>Like <see cref="Place"/> for one of the two ends, without callbacks.</summary>
    private protected abstract void GoTo(bool end);

    private protected float Eased(double part) => EaseCurve.At(_ease, (float)part, _overshoot);

    private protected void Run(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error(error, Target);
        }
    }

    internal virtual void End() => _over = true;

    internal virtual bool Concerns(object target) => IsAlive && Equals(Target, target);

    internal virtual void KillFor(object target, bool complete)
    {
        if (Concerns(target))
        {
            Kill(complete);
        }
    }

    private double OnThisPass(double part) => _yoyo && _pass % 2 == 1 ? 1 - part : part;

    private void Complete()
    {
        if (!_done && !_over)
        {
            _done = true;
            Run(_onComplete);
        }
    }

    private static bool IsGone(object? thing) => thing is SceneObject { Destroyed: true } or Component { Destroyed: true };
}

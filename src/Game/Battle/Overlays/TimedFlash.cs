namespace Game;

/// <summary>Changes how white a picture is for a while, also in a pause, and tells when that is over. Whoever hides it ends that, too.</summary>
public abstract class TimedFlash : Component
{
    private const float ShortestDuration = 0.01f;

    private float _elapsed = float.PositiveInfinity;
    private bool _endVisible = true;
    private Action? _onComplete;

    public bool IsPlaying => IsRunning && _elapsed < Duration;

    /// <summary>What is seen of the picture.</summary>
    protected List<SpriteRenderer> Renderers { get; private set; } = [];

    protected float Duration { get; private set; } = ShortestDuration;

    protected float StartProgress { get; private set; }

    protected float EndProgress { get; private set; }

    /// <param name="endVisible">Whether the picture is there before and after a flash.</param>
    public void Init(float duration, bool endVisible, float startProgress, float endProgress)
    {
        (StartProgress, EndProgress) = (Math.Clamp(startProgress, 0, 1), Math.Clamp(endProgress, 0, 1));
        (Duration, _endVisible) = (Math.Max(duration, ShortestDuration), endVisible);
        Stop();
    }

    public virtual void Play(Action? onComplete = null)
    {
        (_elapsed, _onComplete) = (0, onComplete);
        Object.SetActive(true);
        SwitchedOn = true;
        SetProgress(ProgressAt(0));
    }

    /// <summary>Ends it at once, and nobody is told.</summary>
    public void Stop()
    {
        // Hundreds wait for their next flash and cost nothing meanwhile.
        SwitchedOn = false;
        Rest();
        Object.SetActive(_endVisible);
    }

    public void SetProgress(float progress)
    {
        foreach (var renderer in Renderers)
        {
            renderer.Flash = progress;
        }
    }

    /// <param name="part">Of its time, from 0 to 1, where it rests.</param>
    protected abstract float ProgressAt(float part);

    // The picture of a figure that turns passes it on to the layers.
    protected override void Created() => Renderers = Get<SpriteRenderer>() is { } picture ? [picture] : Object.GetAllBelow<SpriteRenderer>();

    protected override void Update()
    {
        _elapsed += Clock.RealStep;
        SetProgress(ProgressAt(Math.Min(_elapsed / Duration, 1)));
        if (_elapsed >= Duration)
        {
            var completed = _onComplete;
            Stop();
            completed?.Invoke();
        }
    }

    protected override void Disabled() => Rest();

    private void Rest()
    {
        (_elapsed, _onComplete) = (float.PositiveInfinity, null);
        SetProgress(ProgressAt(1));
    }
}

namespace Game;

/// <summary>Changes how white a picture is for a while, also in a pause, and tells when that is over.</summary>
public abstract class TimedFlash : Component
{
    private const float ShortestDuration = 0.01f;

    private List<SpriteRenderer> m_renderers = [];
    private float _duration = ShortestDuration;
    private float _elapsed = float.PositiveInfinity;
    private bool _endVisible = true;
    private Action? _onComplete;

    public bool IsPlaying => IsRunning && _elapsed < _duration;

    protected float StartProgress { get; private set; }

    protected float EndProgress { get; private set; }

    /// <param name="endVisible">Whether the picture is there before and after a flash.</param>
    public void Init(float duration, bool endVisible, float startProgress, float endProgress)
    {
        (StartProgress, EndProgress) = (Math.Clamp(startProgress, 0, 1), Math.Clamp(endProgress, 0, 1));
        (_duration, _endVisible) = (Math.Max(duration, ShortestDuration), endVisible);
        Stop();
    }

    public void Play(Action? onComplete = null)
    {
        (_elapsed, _onComplete) = (0, onComplete);
        Object.SetActive(true);
        SwitchedOn = true;
        SetProgress(ProgressAt(0));
    }

    /// <summary>Ends it at once, and nobody is told.</summary>
    public void Stop()
    {
        (_elapsed, _onComplete) = (float.PositiveInfinity, null);
        SetProgress(ProgressAt(1));
        // Many wait for their next flash and cost nothing meanwhile.
        SwitchedOn = false;
        Object.SetActive(_endVisible);
    }

    public void SetProgress(float progress)
    {
        foreach (var renderer in m_renderers)
        {
            renderer.Flash = progress;
        }
    }

    /// <param name="part">Of its time, from 0 to 1, where it rests.</param>
    protected abstract float ProgressAt(float part);

    // The picture of a figure that turns passes it on to the layers.
    protected override void Created() => m_renderers = Get<SpriteRenderer>() is { } picture ? [picture] : Object.GetAllBelow<SpriteRenderer>();

    protected override void Update()
    {
        _elapsed += Clock.RealStep;
        SetProgress(ProgressAt(Math.Min(_elapsed / _duration, 1)));
        if (_elapsed >= _duration)
        {
            var completed = _onComplete;
            Stop();
            completed?.Invoke();
        }
    }
}

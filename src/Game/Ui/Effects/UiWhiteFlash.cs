/*
 * Passes an amount of white to the shader in Extra.X of each vertex. SetProgress stores the amount
 * and marks the mesh, and ModifyMesh writes it when the mesh is built. Init sets the range, the
 * duration and the visibility at rest; Play then starts a run that Update carries from the end
 * amount back to the start amount.
 */
namespace Game;

/// <summary>Turns the picture on its object white at once and lets it fade back.</summary>
public sealed class UiWhiteFlash : Component, IMeshModifier
{
    private float _elapsed;
    private float _duration = 0.01f;
    private float _startProgress;
    private float _endProgress;
    private bool _endVisible;
    private float _currentProgress;
    private Action? _onComplete;

    public bool IsPlaying { get; private set; }

    /// <param name="endVisible">Whether the object is shown when it does not flash.</param>
    /// <param name="startProgress">The usual amount of white, from 0 to 1.</param>
    /// <param name="endProgress">The amount that it jumps to.</param>
    public void Init(float duration, bool endVisible, float startProgress, float endProgress)
    {
        IsPlaying = false;
        _endVisible = endVisible;
        _startProgress = Math.Clamp(startProgress, 0, 1);
        _endProgress = Math.Clamp(endProgress, 0, 1);
        _duration = Math.Max(duration, 0.01f);
        _elapsed = 0;
        SetVisible(endVisible);
    }

    public void Play(Action? onComplete = null)
    {
        _elapsed = 0;
        IsPlaying = true;
        _onComplete = onComplete;
        SetVisible(true);
        // SetVisible resets the amount just when _endVisible is true, so it is set here for the
        // other case. The jump to white follows in the next Update.
        SetProgress(_startProgress);
    }

    public void Stop()
    {
        IsPlaying = false;
        _elapsed = 0;
        // A stopped flash drops its callback without calling it.
        _onComplete = null;
        SetVisible(_endVisible);
    }

    public void SetVisible(bool isVisible)
    {
        Object.SetActive(isVisible);
        if (isVisible && _endVisible)
        {
            SetProgress(_startProgress);
        }
    }

    public void SetProgress(float progress)
    {
        _currentProgress = Math.Clamp(progress, 0, 1);
        Get<MeshGraphic>()?.MarkMesh();
    }

    public void ModifyMesh(Mesh mesh, Rect area)
    {
        foreach (ref var vertex in mesh.Vertices)
        {
            vertex.Extra.X = _currentProgress;
        }
    }

    protected override void Update()
    {
        if (!IsPlaying)
        {
            return;
        }
        _elapsed += Clock.RealStep;
        var part = Math.Clamp(_elapsed / _duration, 0, 1);
        // Falls in a straight line. From 1 back to 0 over 0.2 seconds, the amount is 0.75 after
        // 0.05 seconds, and exactly the start amount when part reaches 1.
        SetProgress(_startProgress + (_endProgress - _startProgress) * (1 - part));
        if (part >= 1)
        {
            IsPlaying = false;
            SetVisible(_endVisible);
            var onComplete = _onComplete;
            // Cleared before the call, so that a callback that plays the next flash does not lose
            // the one it hands over.
            _onComplete = null;
            onComplete?.Invoke();
        }
    }
}

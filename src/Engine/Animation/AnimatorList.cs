namespace Engine;

/// <summary>The animators of all active objects. They move once a frame, in the order in which they began.</summary>
internal sealed class AnimatorList(Clock clock)
{
    private readonly List<Animator?> _running = [];

    public void Add(Animator animator) => _running.Add(animator);

    // Leaves a hole, since a clip's event may switch objects off during the run.
    public void Remove(Animator animator) => _running[_running.IndexOf(animator)] = null;

    public void Run()
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var animator = _running[i];
            try
            {
                animator?.Advance(clock);
            }
            catch (Exception error)
            {
                Log.Error(error, animator);
            }
        }
        _running.RemoveAll(static animator => animator is null);
    }
}

namespace Engine;

/// <summary>The animators of all active objects. They move once a frame, in the order in which they began.</summary>
internal sealed class AnimatorList(Clock clock)
{
    private readonly HookList<Animator> _running = new(3);

    public void Add(Animator animator) => _running.Add(animator);

    public void Remove(Animator animator) => _running.Remove(animator);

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
        _running.CloseHoles();
    }
}

namespace Game;

/// <summary>The clips of something whose looks may be exchanged: its speed stays when another animator takes over.</summary>
public sealed class AnimationMiddleware
{
    private Animator? m_animator;
    private float m_globalSpeed = 1;
    private float m_localSpeed = 1;

    /// <summary>Plays nothing until it is told whose clips to play.</summary>
    public AnimationMiddleware()
    {
    }

    public AnimationMiddleware(SceneObject owner) => Change(owner);

    public AnimationMiddleware(Animator? animator) => Change(animator);

    public bool IsValid => m_animator.IsAlive();

    /// <summary>The state that <see cref="PlayDefault"/> plays.</summary>
    public string Default { get; set; } = "";

    public void Change(SceneObject owner) => Change(owner.Get<Animator>());

    public void Change(Animator? animator)
    {
        m_animator = animator;
        ApplySpeed();
    }

    public void SetSpeed(float speed)
    {
        m_globalSpeed = speed;
        ApplySpeed();
    }

    /// <summary>A factor beside that of <see cref="SetSpeed"/>.</summary>
    public void SetLocalSpeed(float speed)
    {
        m_localSpeed = speed;
        ApplySpeed();
    }

    /// <summary>Plays a state from its beginning.</summary>
    public void Play(string name)
    {
        if (!IsValid)
        {
            ZyLog.LogWarning(LogModule.Tmp, "[AnimationMiddleware] Play failed: no animation component");
        }
        else if (!m_animator!.Play(name))
        {
            ZyLog.LogWarning(LogModule.Tmp, $"[AnimationMiddleware] Legacy clip not found: {name}");
        }
    }

    public void PlayDefault() => Play(Default);

    /// <summary>Back to what it does when nothing happens.</summary>
    public void Stop() => m_animator?.Reset();

    public string? GetCurrentClipName() => m_animator?.State?.Clip?.Name;

    public bool IsPlaying(string name) => m_animator?.State?.Name == name;

    private void ApplySpeed()
    {
        if (m_animator != null)
        {
            m_animator.Speed = m_globalSpeed * m_localSpeed;
        }
    }
}

namespace Game;

/// <summary>
/// What a battle asks its player, one question after another: boosts, baskets, whether the hero shall wake up again. Time stands still from
/// a question to its answer, and for good once the battle is decided. Nothing else in the rules stops it.
/// </summary>
public sealed class BattleQuestions(GameManager battle)
{
    /// <summary>The player shall see what his revival has done before he is asked again.</summary>
    private const float GameRevivalBuffQueueResumeDelay = 2;

    private readonly Queue<Func<Action?>> m_waiting = [];
    private Func<Action?>? m_urgent;
    private bool m_isAsked;
    private bool m_isOver;
    private Routine? m_rest;

    /// <summary>Something lies before the player, or the battle is decided. What only tells him something waits meanwhile.</summary>
    public bool IsOpen => m_isAsked || m_isOver;

    /// <param name="prepare">
    /// Says in its turn how to show the question, or null when there is nothing to ask. Whoever shows it calls <see cref="Answered"/>.
    /// </param>
    public void Ask(Func<Action?> prepare)
    {
        m_waiting.Enqueue(prepare);
        AskNext();
    }

    /// <summary>Before all that wait, since the battle cannot go on without its answer.</summary>
    public void AskFirst(Func<Action?> prepare)
    {
        m_urgent = prepare;
        AskNext();
    }

    /// <summary>Time goes on, unless the next question waits.</summary>
    public void Answered()
    {
        m_isAsked = false;
        AskNext();
    }

    /// <summary>For a moment nothing is asked that can wait.</summary>
    public void Rest()
    {
        m_rest?.Stop();
        m_rest = battle.StartRoutine(RestAfterRevival());
    }

    /// <summary>The battle is decided.</summary>
    public void End()
    {
        m_isOver = true;
        GlobalData.Instance.Pause(this);
    }

    /// <summary>The battle is left.</summary>
    public void Stop()
    {
        m_isOver = true;
        m_rest?.Stop();
        GlobalData.Instance.Resume(this);
    }

    private void AskNext()
    {
        while (!m_isAsked && !m_isOver && TakeNext() is { } prepare)
        {
            if (prepare() is not { } show)
            {
                continue;
            }
            m_isAsked = true;
            GlobalData.Instance.Pause(this);
            // A card in the player's hand would be played behind the question.
            EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
            // Whoever plays without screens may answer before this returns.
            show();
        }
        if (!m_isAsked && !m_isOver)
        {
            GlobalData.Instance.Resume(this);
        }
    }

    private Func<Action?>? TakeNext()
    {
        var next = m_urgent;
        m_urgent = null;
        return next ?? (m_rest == null && m_waiting.TryDequeue(out var waiting) ? waiting : null);
    }

    private IEnumerator<Wait> RestAfterRevival()
    {
        yield return Wait.RealSeconds(GameRevivalBuffQueueResumeDelay);
        m_rest = null;
        AskNext();
    }
}

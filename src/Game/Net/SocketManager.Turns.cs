namespace Game;

// Requests that change what the player owns, one after another.
public sealed partial class SocketManager
{
    private readonly Queue<Turn> m_turns = [];

    /// <summary>The one whose reply is due.</summary>
    private Turn? m_turn;

    /// <summary>
    /// Sends a request once all earlier ones sent this way are answered. Replies are told apart by message id alone, so two requests on
    /// the way would both get the answer to the first. Each gets exactly one: an empty record, which is a refusal, when the request or
    /// its reply is lost.
    /// </summary>
    /// <param name="request">Made when its turn comes, so that it can build on the answers before it.</param>
    /// <returns>False without a connection; the refusal has been handed over then.</returns>
    public bool SendInTurn<T>(EventName message, Func<object> request, Action<T> answered)
        where T : struct
    {
        if (!IsOpen)
        {
            RefuseSend((int)message);
            answered(default);
            return false;
        }
        m_turns.Enqueue(new Turn(
            (int)message,
            () => SendMsg<T>(message, request(), reply => EndTurn(() => answered(reply))),
            () => answered(default)));
        NextTurn();
        return true;
    }

    private void NextTurn()
    {
        if (m_turn == null && m_turns.TryDequeue(out m_turn))
        {
            m_turn.Send();
        }
    }

    private void EndTurn(Action answer)
    {
        m_turn = null;
        try
        {
            answer();
        }
        finally
        {
            NextTurn();
        }
    }

    private void GiveUpTurn(int funcID)
    {
        if (m_turn?.FuncID == funcID)
        {
            m_callback.Clear(funcID);
            EndTurn(m_turn.GiveUp);
        }
    }

    private void GiveUpTurns()
    {
        Turn[] lost = m_turn == null ? [] : [m_turn, .. m_turns];
        ForgetTurns();
        foreach (var turn in lost)
        {
            turn.GiveUp();
        }
    }

    private void ForgetTurns()
    {
        m_turn = null;
        m_turns.Clear();
    }

    private sealed record Turn(int FuncID, Action Send, Action GiveUp);
}

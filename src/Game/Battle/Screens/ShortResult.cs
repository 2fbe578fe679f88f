using MessageStruct;

namespace Game;

/// <summary>Stands in for the result screen until there is one: waits for the server and leaves for the hall, where the rewards show.</summary>
internal sealed class ShortResult : IResultScreen
{
    private const float Seconds = 2;

    private Action<bool>? m_closed;

    public bool IsOpenAnimationFinished => true;

    public bool HasData { get; private set; }

    public void SetState(bool isWon)
    {
    }

    public void SetData(Reward[]? rewards)
    {
        HasData = true;
        World.Current.Tweens.Call(Seconds, () => m_closed?.Invoke(false));
    }

    public void SetClosing(Action<bool> closed, Func<bool> canClose) => m_closed = closed;
}

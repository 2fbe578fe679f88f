namespace Game;

/// <summary>Lets a sprite flash white.</summary>
public sealed class BattleSpriteWhiteFlash : Component
{
    public void Init(float duration, bool endVisible, float startProgress, float endProgress)
    {
    }

    public void SetColor(Colour colour)
    {
    }

    public void Play(Action? onComplete = null) => onComplete?.Invoke();
}

namespace Game;

/// <summary>Fades all sprites of an object together.</summary>
public sealed class SpriteGroupAlpha : Component
{
    public void SetAlpha(float alpha)
    {
    }

    public void FadeIn(float duration)
    {
    }

    public void FadeOut(float duration, Action? onComplete = null) => onComplete?.Invoke();

    public void StopFade()
    {
    }
}

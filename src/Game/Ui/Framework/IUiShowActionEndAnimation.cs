namespace Game;

/// <summary>A screen with a second animation, which follows when it has appeared.</summary>
public interface IUiShowActionEndAnimation
{
    void PlayShowActionEndAnimation();

    void StopShowActionEndAnimation();
}

namespace Game;

/// <summary>What a <see cref="TweenAnimationStep"/> does.</summary>
public enum TweenAnimationStepAction
{
    SetObjectActive = 0,
    PlayAnimation = 1,
    PauseAnimation = 2,
    ResumeAnimation = 3,
    RestartAnimation = 4,
    StopAnimation = 5,
}

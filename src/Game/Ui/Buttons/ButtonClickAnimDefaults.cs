/*
 * Scale factors that ButtonEvent multiplies with a button's resting scale, so 0.95 takes a scale
 * of 2 to 1.9, and tween durations in seconds.
 */
namespace Game;

/// <summary>How buttons move under the finger.</summary>
public static class ButtonClickAnimDefaults
{
    public const float ReduceScale = 0.95f;
    public const float LargenScale = 1.1f;
    public const float ShrinkDuration = 0.08f;
    public const float EnlargeDuration = 0.05f;
    public const Ease PressEase = Ease.OutCubic;
    public const Ease ReleaseEase = Ease.OutCubic;
    public const float PressOvershoot = 1.1f;
    public const float ReleaseOvershoot = 1.5f;
}

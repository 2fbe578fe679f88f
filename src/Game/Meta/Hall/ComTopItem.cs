namespace Game;

/// <summary>One slot of the top bar.</summary>
public class ComTopItem : Component
{
    [Authored] private ComTop.TopBarType m_type;
    [Authored] private Image? m_icon;

    public ComTop.TopBarType Type => m_type;

    /// <summary>Where a flying currency lands.</summary>
    public Box GetFlyTargetRect() => m_icon?.Box ?? Box!;
}

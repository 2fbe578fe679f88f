namespace Tables;

/// <summary>Whether a tutorial step blocks everything else.</summary>
public enum GuideMode
{
    Strong = 1,
    Weak = 2,
}

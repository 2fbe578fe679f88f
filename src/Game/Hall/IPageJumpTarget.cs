namespace Game;

/// <summary>A screen with pages of its own, on one of which others may want to open it.</summary>
public interface IPageJumpTarget
{
    /// <param name="func">The tab inside the page.</param>
    void Goto(int page, int func);
}

namespace Game;

/// <summary>A branch shows the sum of what is below it.</summary>
internal class BranchRedPointChecker : IRedPointChecker
{
    public int GetRedPointCount(RedPointNode node, object[]? param) =>
        node.m_children.Sum(child => child.m_checker.GetRedPointCount(child, null));
}

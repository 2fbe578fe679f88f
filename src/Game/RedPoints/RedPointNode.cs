namespace Game;

/// <summary>One badge in the tree of badges.</summary>
/// <param name="checker">Counts a leaf; a branch has none and shows the sum of its children.</param>
public sealed class RedPointNode(RedPointType type, RedPointNode? parent, IRedPointChecker? checker)
{
    public readonly RedPointType m_type = type;
    public readonly RedPointNode? m_parentNode = parent;
    public readonly List<RedPointNode> m_children = [];
    public readonly IRedPointChecker? m_checker = checker;

    /// <summary>As of the last check.</summary>
    public int count;
}

namespace Game;

/// <summary>One badge in the tree of badges.</summary>
public sealed class RedPointNode(RedPointType type, IRedPointChecker checker)
{
    public readonly RedPointType m_type = type;
    public readonly IRedPointChecker m_checker = checker;
    public readonly List<RedPointNode> m_children = [];

    /// <summary>As of the last check.</summary>
    public int count;

    /// <summary>None for the root.</summary>
    public RedPointNode? m_parentNode { get; internal set; }

    public bool isActive => count > 0;
}

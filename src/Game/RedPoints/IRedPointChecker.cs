namespace Game;

/// <summary>Counts what a badge stands for.</summary>
public interface IRedPointChecker
{
    /// <param name="param">Narrows the count, for example to one item id.</param>
    int GetRedPointCount(RedPointNode node, object[]? param);
}

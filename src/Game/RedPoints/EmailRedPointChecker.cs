namespace Game;

/// <summary>Counts the mails that were not read or hold a gift.</summary>
internal sealed class EmailRedPointChecker : IRedPointChecker
{
    public int GetRedPointCount(RedPointNode node, object[]? param) =>
        node.m_type == RedPointType.Menu_Mail ? UserManager.Current?.Email?.Count(static mail => mail.state is 0 or 1) ?? 0 : 0;
}

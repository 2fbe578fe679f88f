namespace Tables;

/// <summary>Where the reading of tables reports cells that it cannot use.</summary>
public interface ITableLog
{
    /// <summary>What went as it should.</summary>
    void Note(string message)
    {
    }

    void Warn(string message);

    void Error(string message);
}

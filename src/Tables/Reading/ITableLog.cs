namespace Tables;

/// <summary>Where the reading of tables reports cells that it cannot use.</summary>
public interface ITableLog
{
    void Warn(string message);

    void Error(string message);
}

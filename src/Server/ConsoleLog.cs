using Tables;

namespace Server;

/// <summary>Writes to the error stream, so that the output stays free for the address.</summary>
internal sealed class ConsoleLog : ITableLog
{
    public void Warn(string message) => Console.Error.WriteLine(message);

    public void Error(string message) => Console.Error.WriteLine(message);
}

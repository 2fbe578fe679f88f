using Microsoft.Extensions.Hosting;

namespace Server;

/// <summary>Leaves signals to the program. The usual one takes them for the whole process, and then Ctrl+C ends nothing but the web host.</summary>
internal sealed class QuietLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}

using Microsoft.Extensions.Hosting;

namespace Osmer.ContentServer;

/// <summary>Leaves the signals that end a program to the program, which the server is only a part of.</summary>
internal sealed class NoLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}

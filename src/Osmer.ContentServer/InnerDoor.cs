using System.IO.Pipelines;
using System.Net;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;

namespace Osmer.ContentServer;

/// <summary>
/// The way from a program to the server inside it, through memory. There is no port, file or pipe at which another program or
/// another account of this computer could knock.
/// </summary>
internal sealed class InnerDoor : EndPoint, IConnectionListenerFactory, IConnectionListenerFactorySelector, IConnectionListener
{
    private readonly Channel<ConnectionContext> arrived = Channel.CreateUnbounded<ConnectionContext>();

    EndPoint IConnectionListener.EndPoint => this;

    /// <summary>The caller's end of a new connection. It may speak at once, and is heard as soon as the server runs.</summary>
    /// <exception cref="IOException">The server has ended.</exception>
    public Stream Connect()
    {
        var (requests, replies) = (new Pipe(), new Pipe());
        var served = new InnerConnection(requests, replies);
        return arrived.Writer.TryWrite(served) ? new InnerStream(replies.Reader, requests.Writer, () => served.Close()) : throw new IOException("The content server has ended.");
    }

    /// <summary>Nobody else comes in, and who waits is sent away.</summary>
    public void Close()
    {
        arrived.Writer.TryComplete();
        while (arrived.Reader.TryRead(out var waiting)) _ = waiting.DisposeAsync();
    }

    /// <summary>Ports are the matter of others.</summary>
    public bool CanBind(EndPoint endpoint) => endpoint == this;

    public ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default) => ValueTask.FromResult<IConnectionListener>(this);

    public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken = default) =>
        await arrived.Reader.WaitToReadAsync(cancellationToken).ConfigureAwait(false) && arrived.Reader.TryRead(out var next) ? next : null;

    public ValueTask UnbindAsync(CancellationToken cancellationToken = default)
    {
        Close();
        return default;
    }

    public ValueTask DisposeAsync() => UnbindAsync();
}

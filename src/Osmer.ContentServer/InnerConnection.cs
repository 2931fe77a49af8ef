using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;

namespace Osmer.ContentServer;

/// <summary>The server's end of a connection through memory.</summary>
internal sealed class InnerConnection(Pipe requests, Pipe replies) : ConnectionContext, IDuplexPipe
{
    private readonly CancellationTokenSource closed = new();

    public override string ConnectionId { get; set; } = Guid.NewGuid().ToString("N");

    public override IFeatureCollection Features { get; } = new FeatureCollection();

    public override IDictionary<object, object?> Items { get; set; } = new Dictionary<object, object?>();

    public override IDuplexPipe Transport { get => this; set => throw new NotSupportedException("It stays the same."); }

    public override CancellationToken ConnectionClosed { get => closed.Token; set => throw new NotSupportedException("It stays the same."); }

    public PipeReader Input => requests.Reader;

    public PipeWriter Output => replies.Writer;

    /// <summary>No request comes any more. The server learns it on a thread of its own, not on that of whoever closes.</summary>
    public void Close(Exception? reason = null)
    {
        requests.Writer.Complete(reason);
        _ = closed.CancelAsync();
    }

    public override void Abort(ConnectionAbortedException abortReason) => Close(abortReason);

    public override async ValueTask DisposeAsync()
    {
        // What is on its way still arrives.
        await Output.CompleteAsync().ConfigureAwait(false);
        await Input.CompleteAsync().ConfigureAwait(false);
    }
}

/*
 * Carries bytes between a caller and the server over two in-memory pipes: ReadAsync takes from the
 * replies, WriteAsync puts into the requests, and the blocking calls throw. ReadAsync and Dispose
 * share isClosed under one lock, so the replies' memory isn't given back while bytes are copied
 * out of it. The lock isn't held while a read waits, so Dispose can get in and wake it.
 */
using System.Buffers;
using System.IO.Pipelines;

namespace Osmer.ContentServer;

/// <summary>The caller's end of a connection through memory.</summary>
/// <param name="closed">Tells the other end that nobody listens any more.</param>
internal sealed class InnerStream(PipeReader replies, PipeWriter requests, Action closed) : Stream
{
    private readonly Lock turn = new();
    private bool isClosed;

    public override bool CanRead => true;

    public override bool CanWrite => true;

    public override bool CanSeek => false;

    public override long Length => throw new NotSupportedException();

    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        var arrived = await replies.ReadAsync(cancellationToken).ConfigureAwait(false);
        lock (turn)
        {
            // Whoever closes while somebody reads gives the memory back.
            ObjectDisposedException.ThrowIf(isClosed, this);
            var count = (int)Math.Min(buffer.Length, arrived.Buffer.Length);
            var taken = arrived.Buffer.Slice(0, count);
            taken.CopyTo(buffer.Span);
            // Only what was copied counts as consumed: with 10 bytes arrived and room for 4, the
            // other 6 stay for the next read. A count of 0 for a buffer with room means that the
            // replies have ended.
            replies.AdvanceTo(taken.End);
            return count;
        }
    }

    public override Task<int> ReadAsync(byte[] buffer, int offset, int count, CancellationToken cancellationToken) =>
        ReadAsync(buffer.AsMemory(offset, count), cancellationToken).AsTask();

    public override async ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default)
    {
        try
        {
            // IsCompleted means that the reading end is finished. That, and the exception of a
            // writer already completed, both lead to the IOException below.
            if (!(await requests.WriteAsync(buffer, cancellationToken).ConfigureAwait(false)).IsCompleted) return;
        }
        catch (InvalidOperationException)
        {
            // It was closed before.
        }

        throw new IOException("The content server has closed the connection.");
    }

    public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancellationToken) =>
        WriteAsync(buffer.AsMemory(offset, count), cancellationToken).AsTask();

    /// <summary>
    /// The pipe's WriteAsync flushes by itself, so nothing is left to do.
    /// </summary>
    public override Task FlushAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public override void Flush()
    {
    }

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException("Nobody waits on a thread for the server.");

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException("Nobody waits on a thread for the server.");

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        lock (turn)
        {
            if (isClosed) return;
            isClosed = true;
            // A waiting read returns now, finds isClosed set once it has the lock, and throws.
            replies.CancelPendingRead();
            replies.Complete();
        }

        // Runs once, because a second Dispose returns above.
        closed();
    }
}

using System.Net.Sockets;
using System.Text;
using System.Threading.Channels;

namespace Osmer.Web;

/// <summary>One connection. Nobody waits for it: what is sent goes out behind the caller's back.</summary>
internal sealed class Conn
{
    public const int buffer_Size = 10240;

    /// <summary>A peer for which so many bytes wait doesn't read, and is let go.</summary>
    private const int MostUnsent = 4 << 20;

    private readonly Socket socket;
    private readonly string address;
    private readonly byte[] readBuff = new byte[buffer_Size];
    private readonly Channel<byte[]> unsent = System.Threading.Channels.Channel.CreateUnbounded<byte[]>();
    private int unsentBytes;
    private int isClosed;

    public Conn(Socket socket)
    {
        this.socket = socket;
        socket.NoDelay = true;
        address = $"{socket.RemoteEndPoint}";
        _ = Task.Run(SendAll);
    }

    public bool isUse => Volatile.Read(ref isClosed) == 0;

    public string GetAdress() => isUse ? address : "无法获得地址";

    public void Send(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        if (Interlocked.Add(ref unsentBytes, bytes.Length) > MostUnsent) Close("it doesn't read");
        else unsent.Writer.TryWrite(bytes);
    }

    /// <summary>
    /// Hands on the whole messages, on another thread, until the connection ends.
    /// It reads on when they have been dealt with: nobody can send faster than the viewer works.
    /// </summary>
    public async Task Receive(bool takesOtherText, Func<List<string>, Task> received)
    {
        var objects = new JsonObjects(takesOtherText);
        try
        {
            while (await socket.ReceiveAsync(readBuff).ConfigureAwait(false) is > 0 and var count)
                await received(objects.Take(readBuff.AsSpan(0, count))).ConfigureAwait(false);
            EngineLog.Write($"收到：{address}断开连接");
            Close();
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidDataException)
        {
            Close(error.Message);
        }
    }

    public void Close(string? reason = null)
    {
        if (Interlocked.Exchange(ref isClosed, 1) != 0) return;
        if (reason is not null) EngineLog.Error($"The connection with {address} is closed: {reason}");
        EngineLog.Write("断开连接" + address);
        unsent.Writer.Complete();
        socket.Dispose();
    }

    private async Task SendAll()
    {
        try
        {
            await foreach (var bytes in unsent.Reader.ReadAllAsync().ConfigureAwait(false))
            {
                await socket.SendAsync(bytes).ConfigureAwait(false);
                Interlocked.Add(ref unsentBytes, -bytes.Length);
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Close(error.Message);
        }
    }
}

using System.Net;
using System.Net.Sockets;

namespace Osmer.Web;

/// <summary>The server to which page and viewer connect; whatever one of them sends, all hear.</summary>
/// <param name="isOwnClient">Only the viewer's own client may send other text than JSON objects; that keeps the requests of browsers out.</param>
/// <param name="received">Gets the messages, on another thread.</param>
internal sealed class Serv(Func<EndPoint?, bool> isOwnClient, Func<List<string>, Task> received) : IDisposable
{
    private const int maxConn = 50;

    private readonly Socket listenfd = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly Conn?[] conns = new Conn?[maxConn];

    /// <summary>Tells the port at which it listens.</summary>
    /// <exception cref="SocketException">The port is taken.</exception>
    public int Start(string host, int port)
    {
        listenfd.Bind(new IPEndPoint(IPAddress.Parse(host), port));
        listenfd.Listen(maxConn);
        _ = Task.Run(AcceptAll);
        EngineLog.Write("----服务端启动成功!");
        return ((IPEndPoint)listenfd.LocalEndPoint!).Port;
    }

    public void Dispose()
    {
        listenfd.Dispose();
        foreach (var conn in conns) conn?.Close();
    }

    private async Task AcceptAll()
    {
        try
        {
            while (true) Take(await listenfd.AcceptAsync().ConfigureAwait(false));
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            EngineLog.Write(error.Message);
        }
    }

    private void Take(Socket socket)
    {
        var slot = Array.FindIndex(conns, conn => conn is not { isUse: true });
        if (slot < 0)
        {
            EngineLog.Write("连接已满");
            socket.Dispose();
            return;
        }

        var isOwn = isOwnClient(socket.RemoteEndPoint);
        var conn = conns[slot] = new Conn(socket);
        EngineLog.Write($"客户端连接[{conn.GetAdress()}Conn池ID: {slot}");
        _ = Task.Run(() => conn.Receive(isOwn, HandOn));
    }

    /// <summary>The echo first, so that nobody hears an answer before its question.</summary>
    private Task HandOn(List<string> messages)
    {
        foreach (var message in messages)
        {
            foreach (var conn in conns)
                if (conn is { isUse: true }) conn.Send(message);
        }

        return received(messages);
    }
}

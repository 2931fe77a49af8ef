using System.Net;
using System.Net.Sockets;

namespace Osmer.Web;

/// <summary>The link to the web page: the server, and the viewer's own client through which the page hears it.</summary>
public sealed class SocketTest : Component
{
    public const string ip = "127.0.0.1";
    public const int UsualPort = 8002;

    /// <summary>Where a page has a server of its own.</summary>
    private const int PagePort = 8001;

    private const int MostHeard = 300;
    private const float ConnectDelay = 2, ToastSeconds = 0.8f;

    private Serv? server;
    private Conn? client;
    private volatile EndPoint? clientEnd;
    private bool isBroken, hasToldSilence;

    /// <summary>Nothing unless the viewer was started for a web page.</summary>
    public static SocketTest? instance => ViewerContext.Current.WebPort is null ? null : ViewerContext.Current.SceneSingleton<SocketTest>();

    /// <summary>With 0 the server takes a free one.</summary>
    public int port { get; set; } = UsualPort;

    public bool IsListening => server is not null;

    public bool IsConnected => client is { isUse: true };

    /// <summary>What the client heard last, for developers.</summary>
    public string recvStr { get; private set; } = "";

    public IEnumerator<Step?> AutoSimulationStart(Action? callback)
    {
        EngineLog.Write("启动服务端");
        if (!StartServer()) yield break;
        yield return Step.RealSeconds(ConnectDelay);
        EngineLog.Write("连接服务端");
        yield return Connetion(ip, port);
        callback?.Invoke();
    }

    /// <summary>The button that starts the server.</summary>
    public void btn()
    {
        if (StartServer()) Toast("启动服务端", "The server is running");
    }

    /// <summary>The button that connects the client to a server of the page.</summary>
    public void connServer()
    {
        Toast("连接服务端", "Connecting to the server");
        Connetion(ip, PagePort);
    }

    /// <summary>The present connection stays until the new one stands.</summary>
    public Routine Connetion(string ip, int port) => StartRoutine(Connect(new IPEndPoint(IPAddress.Parse(ip), port)));

    public void Send(string str = " ----hello !  this is a msg!")
    {
        if (IsConnected) client!.Send(str);
        else if (!hasToldSilence) EngineLog.Error("Nothing can be sent to the web page: the client isn't connected.");
        hasToldSilence = !IsConnected;
    }

    protected override void OnDestroyed()
    {
        client?.Close();
        server?.Dispose();
    }

    private static void Toast(string chinese, string english) => ViewerContext.Current.Neighbours.Ui.CreatToast(
        MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? english : chinese, ToastSeconds);

    private bool StartServer()
    {
        if (IsListening) return true;
        var made = new Serv(peer => peer?.Equals(clientEnd) == true, messages => Handle(messages, message => Entity.Get<MessageToWebInterface>()?.OnReceive(message)));
        try
        {
            port = made.Start(ip, port);
            server = made;
        }
        catch (SocketException error)
        {
            made.Dispose();
            EngineLog.Error($"The web interface can't listen at {ip}:{port}: {error.Message}");
            Toast($"端口 {port} 无法使用", $"The port {port} can't be used");
        }

        return IsListening;
    }

    private IEnumerator<Step?> Connect(IPEndPoint target)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Its port is known before the server sees it.
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var own = clientEnd = socket.LocalEndPoint;
        var connecting = socket.ConnectAsync(target);
        yield return Step.Of(connecting);
        if (!connecting.IsCompletedSuccessfully)
        {
            clientEnd = null;
            socket.Dispose();
            if (isBroken) yield break;
            EngineLog.Error($"The client can't connect to {target}: {connecting.Exception?.GetBaseException().Message}");
            Toast($"无法连接 {target}", $"Nobody answers at {target}");
            yield break;
        }

        EngineLog.Write($"客户端地址---{own}");
        client?.Close();
        client = new Conn(socket);
        isBroken = false;
        StartRoutine(Hear(client, target, messages =>
        {
            // Not waited for: the server lets go of whoever falls behind.
            Handle(messages, text => recvStr = $"{(recvStr.Length > MostHeard ? "" : recvStr)}{own}{text}\n");
            return Task.CompletedTask;
        }));
        // Groups may have been asked for before anybody could answer.
        Entity.Get<MessageToWebInterface>()?.RefrashInfos();
    }

    /// <summary>Hears a connection to its end, and then connects again, however often that takes.</summary>
    private IEnumerator<Step?> Hear(Conn heard, IPEndPoint target, Func<List<string>, Task> received)
    {
        yield return Step.Of(heard.Receive(takesOtherText: true, received));
        while (client == heard)
        {
            isBroken = true;
            yield return Step.RealSeconds(ConnectDelay);
            if (client == heard) yield return StartRoutine(Connect(target));
        }
    }

    /// <summary>The main thread deals with messages one by one; the task ends behind the last.</summary>
    private Task Handle(List<string> messages, Action<string> message)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        foreach (var text in messages) World.MainThread.Post(() => message(text));
        World.MainThread.Post(done.SetResult);
        return done.Task;
    }
}

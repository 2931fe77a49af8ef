using Newtonsoft.Json.Linq;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Data;

/// <summary>Sample content together with a server that knows news about it.</summary>
public sealed class ServerContent : IAsyncDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-server-").FullName;

    public ServerContent(IHostLink? host = null)
    {
        Content = new SampleContent(host);
        Server = new Server(folder, port: 0);
        Server.Asked += path => { lock (Asked) Asked.Add(path); };
        Content.Viewer.Context.Servers = ServerAddresses.Within(Server.Address, Server.Client);
        Api.Init();
        // Its tests look at what happens meanwhile, and at servers that are silent.
        Viewer.WaitsForAnswers = false;
    }

    public SampleContent Content { get; }

    public TestViewer Viewer => Content.Viewer;

    public Server Server { get; }

    public List<string> Asked { get; } = [];

    public void Change(params JObject[] rows) => File.WriteAllText(Path.Combine(folder, "changes.json"), new JArray(rows).ToString());

    /// <summary>Puts a file on the server and returns its address.</summary>
    public string Put(string name, byte[] content)
    {
        File.WriteAllBytes(Path.Combine(Server.StoredFiles, name), content);
        return $"{Server.Address}/{name}";
    }

    /// <summary>Runs a routine of the viewer to its end; frames go on while the server answers.</summary>
    public void Run(IEnumerator<Step?> steps) => RunUntil(Tick.StartTasklingInvoke(steps), routine => routine.IsDone);

#pragma warning disable RS0030 // It is done.
    public T Run<T>(Task<T> task) => RunUntil(task, running => running.IsCompleted).GetAwaiter().GetResult();
#pragma warning restore RS0030

    public async ValueTask DisposeAsync()
    {
        Content.Dispose();
        await Server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }

    private T RunUntil<T>(T work, Func<T, bool> isDone)
    {
        Waiting.Until(() =>
        {
            Viewer.Frames();
            return isDone(work);
        }, () => "The server didn't answer.");
        return work;
    }
}

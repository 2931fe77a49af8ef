using Osmer.Content;
using Osmer.Content.Acupuncture;
using Osmer.Content.Ultrasound;
using Osmer.ContentServer;
using Osmer.Engine;

namespace Osmer.Desktop;

/// <summary>The viewer's folders, its content server and the first parts, which get ready while the window opens.</summary>
public sealed class ViewerHome : IDisposable
{
    /// <summary>The start asks the same.</summary>
    private const string ChangesPath = "/v5/app/quarrowdata/list?updateTime=&dbVersion=0&lang=zh_cn&tables=veva_noun";

    private readonly string? failure;
    private readonly StartLog? log;

    public ViewerHome(DesktopOptions options)
    {
        Pictures = new DrawnPictures(() =>
        {
            var (sections, sonograms) = (new SectionPictures(Path.Combine(Root, "content")), new Sonograms(Path.Combine(Root, "content")));
            return (path, cancel) => sections.Draw(path, cancel) ?? sonograms.Draw(path);
        });
        try
        {
            Data = DataFolder.Find(Root, options.Data);
            log = StartLog.In(Data);
            FirstSets = new EarlySets(Path.Combine(Data, $"first-sets-{options.Detail ?? "usual"}.txt"));
            Server = Task.Run(StartServer);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            failure = error.Message;
            Data ??= Path.Combine(Root, "data");
        }
    }

    /// <summary>The folder in which "content" lies.</summary>
    public string Root { get; } = FindRoot();

    /// <summary>The folder for all that the program keeps.</summary>
    public string Data { get; }

    public string Packaged => ContentBuild.PackagedFolder(Root);

    /// <summary>The sets of the last start's first view; this one will likely ask for them.</summary>
    public EarlySets? FirstSets { get; }

    /// <summary>Those that nobody has drawn before a view asks for them.</summary>
    public DrawnPictures Pictures { get; }

    /// <summary>Missing only after a failure.</summary>
    public Task<Server>? Server { get; }

    public string? Failure => failure ?? (Server?.Exception is { } error ? $"The content server can't start: {error.GetBaseException().Message}" : null);

    public static string FindRoot() => Path.GetFullPath("../..", UiFolder.Find());

    public void Dispose()
    {
        EndServer();
        log?.Dispose();
    }

    private void EndServer()
    {
        if (Server is null) return;
        // No frame comes any more that could wait for it, and what went wrong has been told.
#pragma warning disable RS0030 // There are no frames any more.
        Task.WhenAny(EndAsync(Server), Task.Delay(TimeSpan.FromSeconds(2))).Wait();
#pragma warning restore RS0030
    }

    private static async Task EndAsync(Task<Server> starting)
    {
        var server = await starting.ConfigureAwait(false);
        await server.DisposeAsync().ConfigureAwait(false);
    }

    private Server StartServer()
    {
        // The first start of all makes the content only now.
        SafeFile.MakeFolder(Packaged);
        var server = new Server(Path.Combine(Data, "server"), shipped: Packaged);
        server.Troubled += EngineLog.Error;
        server.MakeFile = Pictures.Draw;
        _ = AskOnceAsync(server);
        return server;
    }

    /// <summary>The first request of all takes long, for much is compiled that the others need too. So it is none that somebody waits for.</summary>
    private static async Task AskOnceAsync(Server server)
    {
        try
        {
            using var answer = await server.Client.PostAsync(server.Address + ChangesPath, null).ConfigureAwait(false);
        }
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException)
        {
            EngineLog.Write($"The content server doesn't answer yet: {error.Message}");
        }
    }
}

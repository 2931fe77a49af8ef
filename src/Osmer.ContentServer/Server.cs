using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;
using Osmer.Engine;

namespace Osmer.ContentServer;

/// <summary>
/// The content server: it answers the viewer's requests from the files of one folder. Only the program that it runs in reaches it,
/// through <see cref="Client"/>, unless it is given a port. To add a service, write an <see cref="IService"/> and name it in the constructor.
/// </summary>
public sealed class Server : IAsyncDisposable
{
    /// <summary>In bytes; archives of cut parts are big.</summary>
    private const long BiggestUpload = 128 << 20;

    /// <summary>Any account of this computer may knock at a port, and each connection takes memory.</summary>
    private const int MostConnections = 256;

    private readonly CancellationTokenSource ending = new();
    private readonly InnerDoor door = new();
    private readonly Socket? socket;
    private readonly Task<WebApplication> running;
    private readonly IService[] services;
    private readonly UserRecords[] handedOn;
    private readonly Gate gate;
    private readonly SearchServices search;
    private readonly IFileProvider files;

    /// <summary>
    /// Requests may come at once; the first ones wait until all is ready.
    /// The files of <paramref name="shipped"/> are served too, so that sample content needs no copy.
    /// </summary>
    /// <param name="port">
    /// Opens the server to other programs. At a port that they know it serves all accounts of this computer, which it tells apart by their tokens;
    /// with 0 it takes a free one, and an address that nobody can guess.
    /// </param>
    /// <param name="mostBytes">So long each list of what users save may become.</param>
    public Server(string folder, int? port = null, string? shipped = null, long mostBytes = RecordFile.UsualMostBytes)
    {
        Folder = Path.GetFullPath(folder);
        InTheWay.MakeFolder(StoredFiles);
        files = new PhysicalFileProvider(StoredFiles);
        if (Directory.Exists(shipped)) files = new CompositeFileProvider(files, new PhysicalFileProvider(Path.GetFullPath(shipped)));
        var lists = new RecordFolder(Folder, TellDamaged, mostBytes);
        var (marks, bookmarks) = (new Marks(lists), new Bookmarks(lists));
        handedOn = [marks.Records, bookmarks.Records];
        search = new SearchServices(Folder, shipped);
        services =
        [
            new ChangeRows(Folder), new TextRecognition(Folder, shipped), new Uploads(StoredFiles), .. bookmarks.Services, .. marks.Services,
            .. new MarkLibrary(lists, marks.Records).Services, new EarlierBookmarks(Folder, shipped), new CardViews(Folder),
            .. search.All,
            .. new PageMarks(lists).Services,
            new CheckReports(lists).Service,
            .. new QuestionBanks(Folder, shipped).Services,
        ];
        if (port is { } opened)
        {
            socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            socket.Bind(new IPEndPoint(IPAddress.Loopback, opened));
            socket.Listen();
        }

        // Without a port it still tells its own addresses from those that a saved view brings along.
        var secret = port is null or 0 ? Gate.NewSecret() : "";
        gate = new Gate(secret, message => Troubled?.Invoke(message));
        Address = $"http://{socket?.LocalEndPoint?.ToString() ?? "localhost"}/{secret}".TrimEnd('/');
        Client = new HttpClient(new SocketsHttpHandler { UseProxy = false, UseCookies = false, AllowAutoRedirect = false, ConnectCallback = (_, _) => ValueTask.FromResult(door.Connect()) })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
        running = Task.Run(Start);
        TakenIn = TakeIn();
    }

    /// <summary>Tells the path of every request, before it is answered.</summary>
    public event Action<string>? Asked;

    /// <summary>Tells the addresses that it doesn't know and the requests that fail.</summary>
    public event Action<string>? Troubled;

    /// <summary>Tells where a file lies that was damaged. It has been set aside, and what could still be read of it is in its place.</summary>
    public event Action<string>? Damaged;

    /// <summary>Ends when all that was received has been looked at.</summary>
    public Task<ReceivedFolders> TakenIn { get; }

    /// <summary>Without a slash at the end. It belongs into no log and no file.</summary>
    public string Address { get; }

    /// <summary>Reaches this server and no other, whatever host an address names.</summary>
    public HttpClient Client { get; }

    /// <summary>All services, as they are behind the address; beside them it has files.</summary>
    public IEnumerable<(string Method, string Route)> Services => services.Select(service => (service.Method, service.Route));

    public string Folder { get; }

    /// <summary>What lies here is served as it is: part sets, archives, pictures, version files, uploads.</summary>
    public string StoredFiles => Path.Combine(Folder, "files");

    /// <summary>Makes a file that is stored nowhere when its path is asked for; none for a path that it doesn't know.</summary>
    public Func<string, Task<byte[]?>>? MakeFile { get; set; }

    public Faults Faults { get; } = new();

    /// <summary>
    /// The file behind a path, as an address has it: stored, shipped or made. It asks no service, so whoever has thought the address up makes nobody
    /// do anything.
    /// </summary>
    public async Task<byte[]?> FindFile(string path)
    {
        try
        {
            path = ServicePath.Of(Uri.UnescapeDataString(path));
            return files.GetFileInfo(path) is { Exists: true, Length: <= BiggestUpload, PhysicalPath: { } place }
                ? await OrdinaryFile.ReadAllBytesAsync(place).ConfigureAwait(false)
                : MakeFile is { } make ? await make(path).ConfigureAwait(false) : null;
        }
        catch (Exception error)
        {
            // Whoever asked may have gone meanwhile, so it was given up.
            if (error is not OperationCanceledException) Troubled?.Invoke($"{path}: {error}");
            return null;
        }
    }

    /// <summary>Gets the search in a language ready before somebody waits for it: its first answer takes long on a slow computer.</summary>
    public Task PrepareSearch(string language) => Task.Run(() =>
    {
        try { search.Prepare(language); }
        catch (Exception error) { Troubled?.Invoke($"The search can't get ready: {error.Message}"); }
    });

    public async ValueTask DisposeAsync()
    {
        await ending.CancelAsync().ConfigureAwait(false);
        var application = await running.ConfigureAwait(false);
        await TakenIn.ConfigureAwait(false);
        await application.StopAsync(new CancellationToken(canceled: true)).ConfigureAwait(false);
        await application.DisposeAsync().ConfigureAwait(false);
        socket?.Dispose();
        Client.Dispose();
    }

    /// <summary>What is the user's own comes first.</summary>
    private async Task<ReceivedFolders> TakeIn()
    {
        await running.ConfigureAwait(false);
        return await new Received(Folder, StoredFiles, handedOn, message => Troubled?.Invoke(message)).TakeIn(ending.Token).ConfigureAwait(false);
    }

    private void TellDamaged(string file)
    {
        Troubled?.Invoke($"Some records were damaged. Their file is kept as '{file}', and all others stay.");
        Damaged?.Invoke(file);
    }

    private async Task<WebApplication> Start()
    {
        try
        {
            var application = Build();
            await application.StartAsync().ConfigureAwait(false);
            return application;
        }
        catch (Exception error)
        {
            Troubled?.Invoke($"The content server can't start: {error}");
            // Whoever asks is refused at once instead of waiting in vain.
            socket?.Dispose();
            door.Close();
            throw;
        }
    }

    private WebApplication Build()
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = Folder });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            options.Limits.MaxRequestBodySize = BiggestUpload;
            options.Listen(door);
            if (socket?.LocalEndPoint is not { } opened) return;
            options.Limits.MaxConcurrentConnections = MostConnections;
            options.Listen(opened);
        });
        builder.WebHost.UseSockets(options => options.CreateBoundListenSocket = _ => socket!);
        builder.Services.AddSingleton<IConnectionListenerFactory>(door);
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        var built = builder.Build();
        built.Use(gate.Check);
        built.Use(Receive);
        built.UseStaticFiles(new StaticFileOptions { FileProvider = files, ServeUnknownFileTypes = true });
        built.Run(Answer);
        return built;
    }

    private async Task Receive(HttpContext context, RequestDelegate next)
    {
        context.Request.Path = ServicePath.Of(context.Request.Path);
        Asked?.Invoke(context.Request.Path);
        try
        {
            await Faults.Answer(context, next);
        }
        catch (Exception error) when (!context.RequestAborted.IsCancellationRequested)
        {
            Troubled?.Invoke($"{context.Request.Method} {context.Request.Path}: {error}");
            if (context.Response.HasStarted) return;
            if (IsDiskFull(error)) await Reply.Failure(Reply.DiskFull, "磁盘已满").ExecuteAsync(context);
            else if (error is FullListException) await Reply.Failure(Reply.ListFull, "保存的内容太多").ExecuteAsync(context);
            else context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    /// <summary>No room on the device, or beyond the user's share of it.</summary>
    private static bool IsDiskFull(Exception error) => error is IOException { HResult: 28 or 122 or unchecked((int)0x80070070) };

    /// <summary>Lets the service of an address answer.</summary>
    private async Task Answer(HttpContext context)
    {
        var request = context.Request;
        var beforeNumber = request.Path.Value![..^Service.EndOf(request).Length];
        if (services.FirstOrDefault(service => (service.Route == request.Path || service.Route == beforeNumber) && service.Method == request.Method) is { } service)
        {
            await (await service.Answer(request)).ExecuteAsync(context);
            return;
        }

        if (HttpMethods.IsGet(request.Method) && MakeFile is { } make)
        {
            try
            {
                if (await make(request.Path.Value ?? "") is { } file)
                {
                    await context.Response.Body.WriteAsync(file);
                    return;
                }
            }
            catch (OperationCanceledException) when (!context.Response.HasStarted)
            {
                // Whoever asked has gone meanwhile, so it was given up.
                context.Response.StatusCode = StatusCodes.Status404NotFound;
                return;
            }
        }

        // Without the values: one of them may be a user's token.
        Troubled?.Invoke($"Unknown address: {request.Method} {request.Path}?{string.Join('&', request.Query.Keys)}");
        context.Response.StatusCode = StatusCodes.Status404NotFound;
    }
}

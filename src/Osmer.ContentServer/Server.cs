using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;

namespace Osmer.ContentServer;

/// <summary>
/// The content server on this computer: it answers the viewer's requests from the files of one folder. Only who has learned its
/// <see cref="Address"/> reaches it. To add a service, write an <see cref="IService"/> and name it in the constructor.
/// </summary>
public sealed class Server : IAsyncDisposable
{
    /// <summary>In bytes; archives of cut parts are big.</summary>
    private const long BiggestUpload = 128 << 20;

    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly Task<WebApplication> running;
    private readonly IService[] services;
    private readonly UserRecords[] handedOn;
    private readonly Gate gate;
    private readonly SearchServices search;

    /// <summary>
    /// Takes a free port and an address that nobody can guess. With a port of its own it is open to all accounts of this computer,
    /// which it tells apart by their tokens. Requests may come at once; the first ones wait until all is ready.
    /// The files of <paramref name="shipped"/> are served too, so that sample content needs no copy.
    /// </summary>
    public Server(string folder, int port = 0, string? shipped = null)
    {
        Folder = Path.GetFullPath(folder);
        Directory.CreateDirectory(StoredFiles);
        var (marks, bookmarks) = (new Marks(Folder), new Bookmarks(Folder));
        handedOn = [marks.Records, bookmarks.Records];
        search = new SearchServices(Folder, shipped);
        services =
        [
            new ChangeRows(Folder), new TextRecognition(Folder), new Uploads(StoredFiles), .. bookmarks.Services, .. marks.Services,
            .. new MarkLibrary(Folder, marks.Records).Services, new EarlierBookmarks(Folder, shipped), new CardViews(Folder),
            .. search.All,
            .. new PageMarks(Folder).Services,
            new CheckReports(Folder).Service,
            .. new QuestionBanks(Folder, shipped).Services,
        ];
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        socket.Listen();
        var secret = port == 0 ? Gate.NewSecret() : "";
        gate = new Gate(secret, message => Troubled?.Invoke(message));
        Address = $"http://{socket.LocalEndPoint}/{secret}".TrimEnd('/');
        running = Task.Run(() => Start(shipped));
    }

    /// <summary>Tells the path of every request, before it is answered.</summary>
    public event Action<string>? Asked;

    /// <summary>Tells the addresses that it doesn't know and the requests that fail.</summary>
    public event Action<string>? Troubled;

    /// <summary>Without a slash at the end. It belongs into no log and no file.</summary>
    public string Address { get; }

    /// <summary>All services, as they are behind the address; beside them it has files.</summary>
    public IEnumerable<(string Method, string Route)> Services => services.Select(service => (service.Method, service.Route));

    public string Folder { get; }

    /// <summary>What lies here is served as it is: part sets, archives, pictures, version files, uploads.</summary>
    public string StoredFiles => Path.Combine(Folder, "files");

    /// <summary>Makes a file that is stored nowhere, on a thread of the server, when its path is asked for; none for a path that it doesn't know.</summary>
    public Func<string, byte[]?>? MakeFile { get; set; }

    public Faults Faults { get; } = new();

    /// <summary>Gets the search in a language ready before somebody waits for it: its first answer takes long on a slow computer.</summary>
    public Task PrepareSearch(string language) => Task.Run(() =>
    {
        try { search.Prepare(language); }
        catch (Exception error) { Troubled?.Invoke($"The search can't get ready: {error.Message}"); }
    });

    public async ValueTask DisposeAsync()
    {
        var application = await running.ConfigureAwait(false);
        await application.StopAsync(new CancellationToken(canceled: true)).ConfigureAwait(false);
        await application.DisposeAsync().ConfigureAwait(false);
        socket.Dispose();
    }

    private async Task<WebApplication> Start(string? shipped)
    {
        try
        {
            Received.TakeIn(Folder, StoredFiles, handedOn, message => Troubled?.Invoke(message));
            var application = Build(shipped);
            await application.StartAsync().ConfigureAwait(false);
            return application;
        }
        catch (Exception error)
        {
            Troubled?.Invoke($"The content server can't start: {error}");
            // Whoever asks is refused at once instead of waiting in vain.
            socket.Dispose();
            throw;
        }
    }

    private WebApplication Build(string? shipped)
    {
        IFileProvider files = new PhysicalFileProvider(StoredFiles);
        if (Directory.Exists(shipped)) files = new CompositeFileProvider(files, new PhysicalFileProvider(Path.GetFullPath(shipped)));
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = Folder });
        builder.WebHost.UseKestrelCore().UseUrls($"http://{socket.LocalEndPoint}").ConfigureKestrel(options => options.Limits.MaxRequestBodySize = BiggestUpload);
        builder.WebHost.UseSockets(options => options.CreateBoundListenSocket = _ => socket);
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

        if (HttpMethods.IsGet(request.Method) && MakeFile is { } make && await Task.Run(() => make(request.Path.Value ?? "")) is { } file)
        {
            await context.Response.Body.WriteAsync(file);
            return;
        }

        // Without the values: one of them may be a user's token.
        Troubled?.Invoke($"Unknown address: {request.Method} {request.Path}?{string.Join('&', request.Query.Keys)}");
        context.Response.StatusCode = StatusCodes.Status404NotFound;
    }
}

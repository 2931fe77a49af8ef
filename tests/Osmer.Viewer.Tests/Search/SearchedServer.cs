/*
 * Runs a content server over freshly written databases in a temporary folder and asks it for
 * suggestions and search results. xUnit calls InitializeAsync, which sets server and client,
 * before the first test of the class and DisposeAsync after the last. Suggest and FirstOf both go
 * through Ask, which takes the result array out of the answer.
 */
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Search;

/// <summary>A content server with the search tables of the real content, for all tests of a class.</summary>
public sealed class SearchedServer : IAsyncLifetime
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    private Server server = null!;
    private System.Net.Http.HttpClient client = null!;

    public Task InitializeAsync()
    {
        SearchTests.WriteDatabases(Path.Combine(folder.FullName, "db", "content.db"), Path.Combine(folder.FullName, "db", "content_en.db"));
        server = new Server(folder.FullName, port: 0);
        client = new() { BaseAddress = new Uri(server.Address + "/v2/app/punctara/") };
        return Task.CompletedTask;
    }

    public async Task DisposeAsync()
    {
        // The folder goes last, once the server that works in it is closed.
        client.Dispose();
        await server.DisposeAsync();
        folder.Delete(recursive: true);
    }

    public async Task<List<string>> Suggest(string typed, string language, int size = int.MaxValue) => [.. (await Ask("suggest", typed, language, size)).Values<string>().OfType<string>()];

    /// <summary>What stands first among the results.</summary>
    public async Task<string> FirstOf(string typed, string language) => (string?)(await Ask("search", typed, language, 1)).FirstOrDefault()?["res_no"] ?? "";

    /// <summary>
    /// The typed words are escaped, since an &amp; in them, as in "heart &amp; lung", would end the
    /// keyword early.
    /// </summary>
    private async Task<JToken> Ask(string service, string typed, string language, int size) =>
        JObject.Parse(await client.GetStringAsync($"{service}?size={size}&page=1&keyword={Uri.EscapeDataString(typed)}&fyParam={language}"))["result"]!;
}

using System.Text.RegularExpressions;
using Osmer.ContentServer;

namespace Osmer.Desktop.Tests;

/// <summary>Whoever writes a server of his own finds on its page all that the viewer may ask.</summary>
public sealed partial class ServerPageTests
{
    [Fact]
    public async Task The_page_about_servers_lists_each_service_and_no_other()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-services-");
        try
        {
            await using var server = new Server(folder.FullName);
            var listed = Row().Matches(File.ReadAllText(Path.Combine(ProgramRuns.Root, "docs", "server.md"))).Select(row => row.Groups[1].Value).Order();
            Assert.Equal(server.Services.Select(service => $"{service.Method} {service.Route}").Order(), listed);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [GeneratedRegex(@"^\| `([A-Z]+ /[^`]+)` \|", RegexOptions.Multiline)]
    private static partial Regex Row();
}

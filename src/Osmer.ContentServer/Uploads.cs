using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;
using Osmer.Engine;

namespace Osmer.ContentServer;

/// <summary>Takes files and tells the address at which they can be fetched again.</summary>
internal sealed class Uploads(string storedFiles) : IService
{
    public string Method => "POST";

    public string Route => "/app/v1/mbFile/upload";

    public async Task<IResult> Answer(HttpRequest request)
    {
        if (!request.HasFormContentType || (await request.ReadFormAsync()).Files.GetFile("file") is not { } file)
            return Reply.Failure(1, "The form has no file.");

        // The name is ours: the sender's may lead anywhere.
        var extension = Path.GetExtension(file.FileName);
        var name = Guid.NewGuid().ToString("N") + (extension.Skip(1).All(char.IsAsciiLetterOrDigit) ? extension : "");
        InTheWay.MakeFolder(Path.Combine(storedFiles, "uploads"));
        var path = Path.Combine(storedFiles, "uploads", name);
        try
        {
            await using var stored = File.Create(path);
            await file.CopyToAsync(stored);
        }
        catch
        {
            // A part helps nobody, and would hold the last room of a full disk.
            File.Delete(path);
            throw;
        }

        // Without the host: bookmarks keep the address, and the port is another one at the next start.
        return Reply.Success(new JObject { ["url"] = $"/uploads/{name}" });
    }
}

using Newtonsoft.Json;

namespace Osmer.Core.Data;

/// <summary>
/// A picture or a list that is a file on the server. What the server of a school doesn't give comes from the copy that was kept of its last answer, and else
/// from the program itself, which has most of them and draws the others.
/// </summary>
/// <param name="Url">Its address.</param>
/// <param name="Read">Reads it beside the frame, and throws for what a server may send in its place, such as a page that tells of an error.</param>
public sealed record ServedFile<T>(string Url, Func<byte[], T> Read) where T : class
{
    /// <summary>What the server is asked for, where that is more than the address.</summary>
    public string Request { get; init; } = Url;

    /// <summary>How long the server may send nothing.</summary>
    public TimeSpan Patience { get; init; } = ServerWatch.FileTime;

    /// <summary>Where the server's last answer is kept. What the program has itself never gets there, or it would hide the server's newer ones for good.</summary>
    public string? Copy { get; init; }

    /// <summary>As an answer is kept; without it as it came.</summary>
    public Func<T, byte[]>? Pack { get; init; }

    /// <summary>The server is asked only for what was never kept.</summary>
    public bool IsCopyEnough { get; init; }

    /// <summary>The file, or none; and what was in the way of a new one.</summary>
    public Task<(T? File, string Error)> Load() => Task.Run(async () =>
    {
        if (IsCopyEnough && ReadCopy() is { } kept) return (kept, "");
        var (file, error) = await Ask().ConfigureAwait(false);
        if (file is not null) return (file, error);
        if (ReadCopy() is { } copy) return (copy, error);
        var within = await ViewerContext.Current.Servers.FindWithin(Url).ConfigureAwait(false);
        return within is not null && Try(within, out var own) is "" ? (own, "") : (null, error);
    });

    /// <summary>Asks the server alone.</summary>
    public async Task<(T? File, string Error)> Ask()
    {
        var reply = await ServerWatch.Current.GetFile(Request, Patience).ConfigureAwait(false);
        if (!reply.IsSuccess) return (null, reply.Error);
        var error = Try(reply.Body, out var file);
        if (file is null || Copy is null) return (file, error);
        try { SafeFile.Write(Copy, Pack?.Invoke(file) ?? reply.Body); }
        catch (Exception trouble) when (Osmer_DirFiles.IsFileTrouble(trouble)) { error = trouble.Message; }
        return (file, error);
    }

    private T? ReadCopy()
    {
        T? copy = null;
        try
        {
            if (File.Exists(Copy)) Try(OrdinaryFile.ReadAllBytes(Copy), out copy);
        }
        catch (Exception error) when (Osmer_DirFiles.IsFileTrouble(error))
        {
            // Whatever lies there, it is no copy.
        }

        return copy;
    }

    /// <summary>Tells why it can't be read.</summary>
    private string Try(byte[] bytes, out T? file)
    {
        file = null;
        try
        {
            file = Read(bytes);
            return "";
        }
        catch (Exception error) when (error is JsonException || Osmer_DirFiles.IsFileTrouble(error))
        {
            return error.Message;
        }
    }
}
